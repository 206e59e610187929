import type { LeavingQuestion } from "@/core/navigation/leaving/leavePages";
import { confirmWithDialog } from "@/ui/modal/confirmWithDialog";

const listPlaces = new Intl.ListFormat("fr");

export const askToLeave: LeavingQuestion = (places) =>
  confirmWithDialog({
    title: "Quitter sans enregistrer ?",
    text: `Ce que vous avez saisi ${listPlaces.format(places)} sera perdu.`,
    confirmButtonText: "Quitter",
    cancelButtonText: "Rester",
    danger: true,
  });
