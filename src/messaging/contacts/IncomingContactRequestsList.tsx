/*
 * Lists the received requests that are still pending and sends the person's answers. Each row
 * calls back with a yes or no, the shared action sends it with the request's id, and a success
 * invalidates the list so that it is read again. The "contact:changed" event refreshes the same
 * list.
 */
import { UserPlus } from "lucide-react";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { messagesApi } from "../api/messagesApi";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import { ContactRequestRow } from "./ContactRequestRow";
import { PersonList } from "./PersonList";

const requestsKey = ["messages", "contactRequests"];

/**
 * Accepts the reply only if both the id and the status fit. For request 7 with accept true, a
 * reply of 7 and "rejected" throws, and the person sees a failure instead of "Demande acceptée."
 */
const sendAnswer = async (demandeContactId: number, accept: boolean) => {
  const answered = await messagesApi.respondMessageContactRequest(demandeContactId, { accept });
  if (answered.demandeContactId !== demandeContactId || answered.status !== (accept ? "accepted" : "rejected"))
    throw new Error("La réponse reçue ne correspond pas à la demande traitée.");
};

/** The contact requests that wait for the user's answer. */
export const IncomingContactRequestsList = () => {
  const requests = useLiveQuery(requestsKey, () => messagesApi.listMessageContactRequests("in", "pending"), {
    refreshOn: ["contact:changed"],
  });
  // The run call passes the request's id, then the choice. The id marks the row in progress, while
  // isPending blocks the other rows too, so answers go out one at a time.
  const answer = useAction(sendAnswer, {
    keyOf: (demandeContactId) => demandeContactId,
    // The choice is the third parameter, after the result and the id.
    success: (_result, _id, accept) => (accept ? "Demande acceptée." : "Demande refusée."),
    failure: messagesClientFailure,
    invalidates: [requestsKey],
  });

  return (
    <section className="flex flex-col gap-4">
      <SectionHeader titre="Demandes reçues" infos="" />
      <QueryView
        query={requests}
        loading="Chargement des demandes de contact"
        failure={messagesClientFailure}
        empty={
          <EmptyState
            icon={UserPlus}
            titre="Aucune demande en attente"
            text="Les nouvelles demandes de contact apparaîtront ici."
          />
        }
      >
        {(rows) => (
          <PersonList>
            {rows.map((request) => (
              <ContactRequestRow
                key={request.demandeContactId}
                request={request}
                disabled={answer.isPending}
                isPending={answer.isPendingFor(request.demandeContactId)}
                onAnswer={(accept) => answer.run(request.demandeContactId, accept)}
              />
            ))}
          </PersonList>
        )}
      </QueryView>
    </section>
  );
};
