/*
 * Lists the users found by a search and gives each the contact action that fits the invitations
 * passed in. The search and the invitations are separate queries, joined by utilisateurId at
 * render. Inviting, answering and writing go through one shared action, which blocks the buttons
 * during a call and then invalidates the invitations, so that the rows get their new state.
 */
import type { UseQueryResult } from "@tanstack/react-query";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { communicationsApi } from "../api/communicationsApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { AlertLines } from "../chat/AlertLines";
import type { CommunicationsInvitation } from "../records/communications";
import { conversationPath } from "./conversationPath";
import { SearchResults } from "./SearchResults";
import { useCommunicationsQuery } from "./useCommunicationsQuery";

type ContactResultsProps = { search: string; invitations: UseQueryResult<CommunicationsInvitation[]> };

/** The users that the search found, each with the action that their invitation allows. */
export const ContactResults = ({ search, invitations }: ContactResultsProps) => {
  const router = useAnswerRouter();
  // Read at each render: a query tells only the changes of what was read, and the rows below may come after its answer.
  const { data: known, isLoading: isWaiting } = invitations;
  const contacts = useCommunicationsQuery("personal", ["communications", "search", "contacts", search], () =>
    communicationsApi.contacts(search),
  );
  // Takes the request itself as its argument, so different calls can share one pending state and
  // one failure text.
  const action = useAction((request: () => Promise<unknown>) => request(), {
    failure: "L’opération de contact a échoué.",
    invalidates: [["personalInvitations"]],
  });

  // Runs inside the action: if the conversation can't be started, the navigation is never reached.
  const write = async (recipientId: number) => {
    const { conversationId } = await communicationsApi.startPersonal(recipientId);
    router.push(conversationPath("personal", conversationId));
  };
  const button = (label: string, request: () => Promise<unknown>) => (
    <Button disabled={action.isPending} onClick={() => action.run(request)}>
      {label}
    </Button>
  );
  // The order matters. Without an invitation, the person can be invited. An accepted one allows
  // writing, whoever sent it, so it is tested before the direction. Of the rest, an incoming one
  // can be refused or accepted, and an outgoing one just shows that it was sent. The rows wait for
  // the invitations' first load, or someone already invited would be offered a new invitation.
  const actionFor = (contactId: number) => {
    const invitation = known?.find(({ utilisateurId }) => utilisateurId === contactId);
    if (!invitation) return button("Demander un contact", () => communicationsApi.invite(contactId));
    if (invitation.status === "accepted") return button("Écrire", () => write(contactId));
    if (invitation.incoming)
      return (
        <span className="ml-auto flex gap-2">
          {button("Refuser", () => communicationsApi.respond(invitation.id, false))}
          {button("Accepter le contact", () => communicationsApi.respond(invitation.id, true))}
        </span>
      );
    return <span className="text-muted">Invitation envoyée</span>;
  };

  return (
    <SearchResults
      titre="Contacts"
      query={contacts}
      loading="Recherche des contacts…"
      failure="Recherche des contacts indisponible."
      empty="Aucun contact trouvé."
      alert={
        invitations.error && (
          <AlertLines texts={[messagesClientErrorText(invitations.error)]} onRetry={invitations.refetch} />
        )
      }
    >
      {({ utilisateurId, nom, verified }) => (
        <li key={utilisateurId} className="flex min-h-11 flex-wrap items-center justify-between gap-x-3 gap-y-2">
          <VerifiedIdentityName name={nom} verified={verified} identityType="utilisateur" />
          {!isWaiting && actionFor(utilisateurId)}
        </li>
      )}
    </SearchResults>
  );
};
