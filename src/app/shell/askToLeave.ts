import type { LeavingQuestion } from "@/core/navigation/leaving/leavePages";

const listPlaces = new Intl.ListFormat("fr");

export const askToLeave: LeavingQuestion = async (places) => {
  const title = "Quitter sans enregistrer ?";
  const text = `Ce que vous avez saisi ${listPlaces.format(places)} sera perdu.`;
  // Imported lazily, to keep it out of the sign-in bundle; offline it may not come.
  const dialog = await import("@/ui/modal/confirmWithDialog").catch(() => null);
  if (!dialog) return window.confirm(`${title}\n${text}`);
  return dialog.confirmWithDialog({
    title,
    text,
    confirmButtonText: "Quitter",
    cancelButtonText: "Rester",
    danger: true,
  });
};
