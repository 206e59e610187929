import type { AssetBundle } from "../records/bundle";
import { isExitEvent } from "../records/event";
import { usePurchaseNote } from "../widgets/usePurchaseNote";

/** What is still to be recorded of an asset that has left. */
export const useExitReminder = (bundle: AssetBundle | undefined) => {
  const isInBooks = Boolean(usePurchaseNote());
  return [
    !bundle?.events?.some(isExitEvent) && "Ajoutez sa sortie dans « Timeline », avec sa date et le prix reçu.",
    isInBooks &&
      "Sa sortie ne s’inscrit pas d’elle-même en comptabilité : saisissez-y les comptes 218 et 281, le prix reçu, et la différence en gain (758) ou en perte (658), si ce n’est déjà fait.",
  ]
    .filter(Boolean)
    .join(" ");
};
