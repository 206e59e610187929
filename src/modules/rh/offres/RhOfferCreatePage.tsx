/*
 * Shows the form for a new offer once the active workspace is known, because the form needs it for
 * the company's identity. After saving, the id handed back by the form leads to the new offer's
 * detail page.
 */
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { RhOfferForm } from "./RhOfferForm";

const RhOfferCreatePage = () => {
  const router = useAnswerRouter();
  const espace = useEspaceActive().contexte?.espace;
  return (
    <PageHeader
      titre="Créer une offre d’emploi"
      infos="Présentez votre poste aux candidats. Enregistrez votre brouillon, puis complétez les détails avant publication."
    >
      {espace ? (
        <RhOfferForm espace={espace} onSaved={(id) => router.push(`/espace/rh/offres/${id}`)} />
      ) : (
        <LoadingBubble />
      )}
    </PageHeader>
  );
};

export default RhOfferCreatePage;
