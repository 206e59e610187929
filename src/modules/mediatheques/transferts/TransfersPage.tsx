/*
 * Shows the transfers without a fixed computer or request, so the person picks the source computer
 * there.
 */
import { PageHeader } from "@/ui/page/header/PageHeader";
import { Transfers } from "./Transfers";

const TransfersPage = () => (
  <PageHeader
    titre="Transferts vers les supports"
    infos="Préparez les contenus sur les clés USB, disques externes et appareils Android de vos clients."
  >
    <Transfers />
  </PageHeader>
);

export default TransfersPage;
