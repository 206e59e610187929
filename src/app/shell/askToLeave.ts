/*
 * Asks in a dialog whether to leave pages with unsaved input, and returns the dialog's answer to
 * the navigation code.
 */
import type { LeavingQuestion } from "@/core/navigation/leaving/leavePages";
import { confirmWithDialog } from "@/ui/modal/confirmWithDialog";
import { dismissFormerErrors } from "@/ui/toasts/showToast";

export const askToLeave: LeavingQuestion = (places, signal) => {
  // On a phone they would lie on the answers.
  dismissFormerErrors();
  // ListFormat joins the places in French: three of them, a, b and c, read "a, b et c".
  return confirmWithDialog(
    {
      title: "Quitter sans enregistrer ?",
      text: `Ce que vous avez saisi ${new Intl.ListFormat("fr").format(places)} sera perdu.`,
      confirmButtonText: "Quitter",
      cancelButtonText: "Rester",
      danger: true,
    },
    signal,
  );
};
