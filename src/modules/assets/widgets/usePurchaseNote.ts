import { useModuleIntegrations } from "@/workspace/modules/useModuleIntegrations";

/**
 * Where purchases go into the books: that they do, and how to keep out what the books hold already. Equipment that was
 * kept out never gets its depreciation booked.
 */
export const usePurchaseNote = () => {
  const link = useModuleIntegrations().data?.find(({ codeIntegration }) => codeIntegration === "assetsToAccounting");
  if (!link?.active) return;
  return `L’achat s’inscrit aussi en comptabilité. Si elle contient déjà le bien, désactivez l’intégration « ${link.nomIntegration} » le temps de l’enregistrer, dans Applications et accès, puis saisissez vous-même ses amortissements en comptabilité.`;
};
