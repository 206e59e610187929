import { useMutation } from "@tanstack/react-query";
import { UserPlus } from "lucide-react";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { showToast } from "@/ui/toasts/showToast";
import { messagesApi } from "../api/messagesApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { ContactRequestRow } from "./ContactRequestRow";
import { PersonList } from "./PersonList";
import { useContactsQuery } from "./useContactsQuery";

const listPendingRequests = () => messagesApi.listMessageContactRequests("in", "pending");

const sendAnswer = async ({ demandeContactId, accept }: { demandeContactId: number; accept: boolean }) => {
  const answered = await messagesApi.respondMessageContactRequest(demandeContactId, { accept });
  if (answered.demandeContactId !== demandeContactId || answered.status !== (accept ? "accepted" : "rejected"))
    throw new Error("La réponse reçue ne correspond pas à la demande traitée.");
};

type IncomingContactRequestsListProps = {
  /** Beside something else, where nobody would look for requests that there aren't. */
  hideEmpty?: boolean;
};

/** Those who have asked the person for contact and wait for an answer. */
export const IncomingContactRequestsList = ({ hideEmpty = false }: IncomingContactRequestsListProps) => {
  const requests = useContactsQuery("contactRequests", listPendingRequests);
  const {
    mutate: answer,
    isPending: isAnswering,
    variables: answered,
  } = useMutation({
    mutationFn: sendAnswer,
    onSuccess: async (_, { accept }) => {
      showToast("success", accept ? "Demande acceptée." : "Demande refusée.");
      // Until then the request stands there as if it still waited.
      await requests.refetch();
    },
    onError: (error) => showToast("error", messagesClientErrorText(error)),
  });

  if (hideEmpty && !requests.data?.length) return null;
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader titre="Demandes reçues" infos="" />
      <PersonList
        query={requests}
        loadingLabel="Chargement des demandes de contact"
        errorTitle="Vos demandes n’ont pas pu être chargées"
        empty={{
          icon: UserPlus,
          titre: "Aucune demande en attente",
          text: "Les nouvelles demandes de contact apparaîtront ici.",
        }}
      >
        {(request) => (
          <ContactRequestRow
            key={request.demandeContactId}
            request={request}
            disabled={isAnswering}
            isAnswered={isAnswering && answered.demandeContactId === request.demandeContactId}
            onAnswer={(accept) => answer({ demandeContactId: request.demandeContactId, accept })}
          />
        )}
      </PersonList>
    </section>
  );
};
