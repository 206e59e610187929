import { Lock } from "lucide-react";
import { espacesApi } from "@/core/api/espacesApi";
import { useMay } from "@/core/workspace/useMay";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { EspaceCoproprietairesSection } from "./EspaceCoproprietairesSection";
import { EspaceInvitationsSection } from "./EspaceInvitationsSection";
import { EspaceMembresSection } from "./EspaceMembresSection";

/** Who belongs to the workspace, as what, and who is to join them. */
const EspaceMembresPage = () => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  const mayReadMembers = may("espace.members.read");
  const members = useEspaceQuery(
    ["espace", "membres"],
    mayReadMembers ? () => espacesApi.listMembers(espaceId) : null,
    {
      refreshOn: ["espace:updated"],
    },
  );
  const invitations = useEspaceQuery(
    ["espace", "invitations"],
    may("espace.invitations.read") ? () => espacesApi.listInvitations(espaceId) : null,
    { refreshOn: ["espace:updated"] },
  );
  // A section waits for the first answer of those above it, so that no button moves away from under a finger.
  const areMembersKnown = !members.isLoading || members.isFetched;
  const areInvitationsKnown = !invitations.isLoading || invitations.isFetched;
  return (
    <PageHeader
      titre="Membres de l’espace"
      infos="Retrouvez les membres de votre espace et gérez leurs rôles et leurs accès."
      isReadOnly={mayReadMembers && !may("espace.members.manage")}
    >
      <div className="flex flex-col gap-6">
        {mayReadMembers && <EspaceMembresSection members={members} />}
        {areMembersKnown && <EspaceInvitationsSection invitations={invitations} />}
        {areMembersKnown && areInvitationsKnown && <EspaceCoproprietairesSection members={members.data} />}
        {/* Alone here once the person's role opens none of the lists. */}
        <div className="hidden only:block">
          <EmptyState
            isAllowed={false}
            icon={Lock}
            titre="Accès réservé"
            text="Votre rôle ne permet pas de consulter les membres."
          />
        </div>
      </div>
    </PageHeader>
  );
};

export default EspaceMembresPage;
