import { useModuleIntegrations } from "@/workspace/modules/useModuleIntegrations";

/**
 * Where purchases go into the books: with which price, where the payment is expected, and how to keep out what the books
 * hold already. Equipment that was kept out never gets its depreciation booked.
 */
export const usePurchaseNote = () => {
  const link = useModuleIntegrations().data?.find(({ codeIntegration }) => codeIntegration === "assetsToAccounting");
  if (!link?.active) return;
  return `Indiquez le prix sans la taxe que vous récupérez. L’achat s’inscrit aussi en comptabilité, au compte 471 : saisissez-y son paiement. Si vous l’avez payé avant de tenir cette comptabilité, soldez le 471 par le compte 108, à la date de l’achat. Si la comptabilité contient déjà le bien, désactivez l’intégration « ${link.nomIntegration} » le temps de l’enregistrer, dans Applications et accès, puis saisissez vous-même ses amortissements en comptabilité.`;
};
