import { useModuleIntegrations } from "@/workspace/modules/useModuleIntegrations";

/** Where purchases go into the books: that they do, and how to keep out what the books hold already. */
export const usePurchaseNote = () => {
  const link = useModuleIntegrations().data?.find(({ codeIntegration }) => codeIntegration === "assetsToAccounting");
  if (!link?.active) return;
  return `L’achat s’inscrit aussi en comptabilité. Si elle contient déjà le bien, désactivez d’abord l’intégration « ${link.nomIntegration} », dans Applications et accès.`;
};
