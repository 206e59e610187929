/*
 * Shows the `cvCredit` offer under a page header and hands the plans the return path taken from
 * the Tasmio navigation context. The link to the balance appears only for a member with the
 * `espace.credits.read` permission; for others the header gets no link.
 */
import { TarifsPlans } from "@/billing/offres/TarifsPlans";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useTasmioReturnPath } from "../editing/contextTasmioNavigation";

const CvPricingPage = () => {
  const may = useMay();
  return (
    <PageHeader
      titre="Tarifs TASMIO"
      infos="Comparez les options pour télécharger vos CV, lettres et demandes d’emploi."
      action={
        may("espace.credits.read") && (
          <WorkspaceLink href="/espace/facturation-credits?tab=tasmio" className="btn-blanc">
            Voir le solde
          </WorkspaceLink>
        )
      }
    >
      <TarifsPlans codeAbonnements={["cvCredit"]} paymentReturnPath={useTasmioReturnPath()} />
    </PageHeader>
  );
};

export default CvPricingPage;
