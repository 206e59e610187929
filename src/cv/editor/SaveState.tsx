import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { describeUnsaved } from "@/ui/form/autosave/autosaveTexts";
import { useCvSaveStatus } from "../editing/contextCv";

/** Its height is reserved, so that the buttons below never move. */
export const SaveState = () => (
  <p className="mt-2 -mb-2 h-5 text-muted text-sm">{useCvSaveStatus().isSaving && "Enregistrement…"}</p>
);

/** Sticky: it holds while somebody goes on typing far below. */
export const UnsavedAlert = () => (
  <InlineAlert error={describeUnsaved(useCvSaveStatus().error)} className="sticky top-2 z-6 mb-3" />
);
