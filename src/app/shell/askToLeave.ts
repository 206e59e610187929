import type { LeavingQuestion } from "@/core/navigation/leaving/leavePages";

const listPlaces = new Intl.ListFormat("fr");

export const askToLeave: LeavingQuestion = async (places) =>
  // Imported lazily, to keep it out of the sign-in bundle.
  (await import("@/ui/modal/confirmWithDialog")).confirmWithDialog({
    title: "Quitter sans enregistrer ?",
    text: `Ce que vous avez saisi ${listPlaces.format(places)} sera perdu.`,
    confirmButtonText: "Quitter",
    cancelButtonText: "Rester",
    danger: true,
  });
