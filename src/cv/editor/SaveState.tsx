import { describeUnsaved } from "@/ui/form/autosave/autosaveTexts";
import { useCvSaveStatus } from "../editing/contextCv";

/** Stays after the toast of a failure has gone. Its height is reserved, so that the buttons below never move. */
export const SaveState = () => {
  const { isSaving, error } = useCvSaveStatus();
  if (error && !isSaving) return <p className="mt-2 text-danger text-sm">{describeUnsaved(error)}</p>;
  return <p className="mt-2 -mb-2 h-5 text-muted text-sm">{isSaving && "Enregistrement…"}</p>;
};
