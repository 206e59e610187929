import { TarifsPlans } from "@/billing/offres/TarifsPlans";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useTasmioReturnPath } from "../editing/contextTasmioNavigation";

const CvPricingPage = () => (
  <PageHeader titre="Tarifs TASMIO" infos="Comparez les options pour télécharger vos CV, lettres et demandes d’emploi.">
    <TarifsPlans codeAbonnements={["cvCredit"]} paymentReturnPath={useTasmioReturnPath()} />
  </PageHeader>
);

export default CvPricingPage;
