/*
 * Loads the survey that belongs to the token in the route and shows one of four states: loading,
 * unavailable link, thanks or the form. When the form reports a stored answer, the page changes
 * the cached survey, and the same query then leads to the thanks.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useRouteParams } from "@/core/navigation/routerHooks";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { serviceClientSatisfactionApi } from "../api/serviceClientSatisfactionApi";
import type { SatisfactionRequest } from "../records/satisfaction";
import { SurveyCard } from "./SurveyCard";
import { SurveyForm } from "./SurveyForm";

const mailboxLabels = { support: "Support", contact: "Contact" };

/** The service desk's satisfaction survey: a public page, opened by the token in its link. */
const SatisfactionSurveyPage = () => {
  const { token = "" } = useRouteParams();
  // Holding the token gives each link its own cache entry. The write in onStored must use this
  // same key, or the page would keep showing the form.
  const queryKey = ["serviceClient", "satisfaction", token];
  const queryClient = useQueryClient();
  const { data: survey, isPending } = useLiveQuery(queryKey, () => serviceClientSatisfactionApi.getSatisfaction(token));

  if (isPending) return <LoadingBubble label="Chargement du questionnaire" />;
  if (!survey)
    return (
      <SurveyCard
        brand="Brevantil"
        title="Lien indisponible"
        text="Ce lien de satisfaction est invalide, expiré ou n’est plus disponible."
      />
    );
  if (survey.submitted)
    return (
      <SurveyCard
        brand="Brevantil"
        title="Merci pour votre avis"
        text="Votre retour a bien été enregistré et contribue à améliorer notre Service client."
      />
    );
  // Storing an answer needs no reload: onStored copies the survey with submitted set to true, and
  // the branch above takes over on the next render.
  return (
    <SurveyCard
      brand="Brevantil · Service client"
      title="Comment s’est passée votre expérience ?"
      text={`Votre demande ${mailboxLabels[survey.mailbox]} a été traitée. Donnez-nous une note en quelques secondes.`}
    >
      <SurveyForm
        token={token}
        onStored={() => queryClient.setQueryData<SatisfactionRequest>(queryKey, { ...survey, submitted: true })}
      />
    </SurveyCard>
  );
};

export default SatisfactionSurveyPage;
