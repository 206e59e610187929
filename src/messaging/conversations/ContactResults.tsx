import { useMutation, useQuery, useQueryClient } from "@tanstack/react-query";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { Button } from "@/ui/buttons/Button";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { communicationsApi } from "../api/communicationsApi";
import type { CommunicationsInvitation } from "../records/communications";
import { conversationPath } from "./conversationPath";
import { SearchResults } from "./SearchResults";

/** People of the platform, each with the next step towards talking with them. */
export const ContactResults = ({ search }: { search: string }) => {
  const queryClient = useQueryClient();
  const router = useWorkspaceRouter();
  const utilisateurId = useAuth().utilisateur?.utilisateurId;
  const contacts = useQuery({
    queryKey: ["communications", "search", "contacts", search],
    queryFn: () => communicationsApi.contacts(search),
    retry: false,
  });
  const { data: invitations } = useQuery({
    queryKey: ["personalInvitations", utilisateurId],
    queryFn: communicationsApi.invitations,
  });
  const { mutate: take, isPending } = useMutation({
    mutationFn: async (step: () => Promise<unknown>) => {
      await step();
      // Until they have come, the next step would be the same again.
      await queryClient.invalidateQueries({ queryKey: ["personalInvitations"] });
    },
    onError: (error) => showToast("error", getErrorMessage(error, "L’opération de contact a échoué.")),
  });

  const write = async (recipientId: number) => {
    const { conversationId } = await communicationsApi.startPersonal(recipientId);
    router.push(conversationPath("personal", conversationId));
  };
  const nextStep = (contactId: number, invitation?: CommunicationsInvitation) => {
    if (!invitation) return { label: "Demander un contact", step: () => communicationsApi.invite(contactId) };
    if (invitation.status === "accepted") return { label: "Écrire", step: () => write(contactId) };
    if (!invitation.incoming) return null;
    return { label: "Accepter le contact", step: () => communicationsApi.respond(invitation.id, true) };
  };

  return (
    <SearchResults
      titre="Contacts"
      query={contacts}
      loadingText="Recherche des contacts…"
      failureText="Recherche des contacts indisponible."
      emptyText="Aucun contact trouvé."
    >
      {(contact) => {
        const invitation = invitations?.find((known) => known.utilisateurId === contact.utilisateurId);
        const next = nextStep(contact.utilisateurId, invitation);
        return (
          <li key={contact.utilisateurId} className="flex min-h-11 items-center justify-between gap-3">
            <VerifiedIdentityName name={contact.nom} verified={contact.verified} identityType="utilisateur" />
            {invitations && next && (
              <Button disabled={isPending} onClick={() => take(next.step)}>
                {next.label}
              </Button>
            )}
            {invitations && !next && <span className="text-muted">Invitation envoyée</span>}
          </li>
        );
      }}
    </SearchResults>
  );
};
