import { useCvSaveStatus } from "../editing/contextCv";
import { unsavedMessage } from "../editing/createSaveQueue";

/** Stays after the toast of a failure has gone. Its height is reserved, so that the buttons below never move. */
export const SaveState = () => {
  const { isSaving, saveError } = useCvSaveStatus();
  if (saveError && !isSaving) return <p className="mt-2 text-danger text-sm">{unsavedMessage(saveError)}</p>;
  return <p className="mt-2 -mb-2 h-5 text-muted text-sm">{isSaving && "Enregistrement…"}</p>;
};
