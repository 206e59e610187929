import { useMutation } from "@tanstack/react-query";
import { Check, UserPlus, X } from "lucide-react";
import { ErrorPage } from "@/routing/status/ErrorPage";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { formatElapsedShort } from "@/ui/elapsedTime";
import { LoadingBubble } from "@/ui/LoadingBubble";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { showToast } from "@/ui/toasts/showToast";
import { messagesApi } from "../api/messagesApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { PersonRow } from "./PersonRow";
import { useContactsQuery } from "./useContactsQuery";

type Answer = { demandeContactId: number; accept: boolean };

const sendAnswer = async ({ demandeContactId, accept }: Answer) => {
  const answered = await messagesApi.respondMessageContactRequest(demandeContactId, { accept });
  if (answered.demandeContactId !== demandeContactId || answered.status !== (accept ? "accepted" : "rejected"))
    throw new Error("La réponse reçue ne correspond pas à la demande traitée.");
};

/** The people who have asked the person for contact and still wait for an answer. */
export const IncomingContactRequestsList = () => {
  const {
    data: requests = [],
    isFetching,
    error,
    refetch,
  } = useContactsQuery("contactRequests", () => messagesApi.listMessageContactRequests("in", "pending"));
  const {
    mutate: answer,
    isPending: isAnswering,
    variables: answered,
  } = useMutation({
    mutationFn: sendAnswer,
    onSuccess: async (_, { accept }) => {
      showToast("success", accept ? "Demande acceptée." : "Demande refusée.");
      await refetch();
    },
    onError: (failure) => showToast("error", messagesClientErrorText(failure)),
  });

  return (
    <section aria-label="Demandes reçues">
      {isFetching && <LoadingBubble label="Chargement des demandes de contact" />}
      {error && !isFetching && (
        <ErrorPage mode="banner" title="Vos demandes n’ont pas pu être chargées" error={error} onRetry={refetch} />
      )}
      {requests.length > 0 && (
        <ul className="card divide-y divide-line py-0">
          {requests.map(({ demandeContactId, dateCreation, message, ...request }) => {
            const isAnswered = isAnswering && demandeContactId === answered.demandeContactId;
            const answerWith = (accept: boolean) => ({
              disabled: isAnswering,
              onClick: () => answer({ demandeContactId, accept }),
              className: "max-sm:flex-1",
            });
            return (
              <PersonRow
                key={demandeContactId}
                avatar={
                  <AvatarWithStatus
                    utilisateurId={request.demandeurUtilisateurId}
                    name={request.demandeurLabel}
                    size={64}
                    showStatus
                  />
                }
                name={request.demandeurLabel}
                verified={request.demandeurVerified}
                actions={
                  <div className="flex gap-2 max-sm:w-full">
                    <Button icon={Check} {...answerWith(true)}>
                      {isAnswered ? "Traitement…" : "Accepter"}
                    </Button>
                    <Button look="quiet" icon={X} {...answerWith(false)}>
                      {isAnswered ? "Traitement…" : "Refuser"}
                    </Button>
                  </div>
                }
              >
                {message && <p className="wrap-anywhere">{message}</p>}
                <time dateTime={dateCreation} className="text-muted text-sm">
                  {formatElapsedShort(dateCreation)}
                </time>
              </PersonRow>
            );
          })}
        </ul>
      )}
      {requests.length === 0 && !isFetching && !error && (
        <EmptyState
          icon={UserPlus}
          titre="Aucune demande en attente"
          text="Les nouvelles demandes de contact apparaîtront ici."
        />
      )}
    </section>
  );
};
