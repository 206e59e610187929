import { Lock } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { EspaceCoproprietairesSection } from "./EspaceCoproprietairesSection";
import { EspaceInvitationsSection } from "./EspaceInvitationsSection";
import { EspaceMembresSection } from "./EspaceMembresSection";
import { useEspaceInvitations } from "./useEspaceInvitations";
import { useEspaceMembers } from "./useEspaceMembers";

/** Who belongs to the workspace, as what, and who is to join them. */
const EspaceMembresPage = () => {
  const lists = [
    { failureTitle: "Membres indisponibles", ...useEspaceMembers() },
    { failureTitle: "Invitations indisponibles", ...useEspaceInvitations() },
  ];
  const isLoading = lists.some((list) => list.isLoading);
  return (
    <PageHeader
      titre="Membres de l’espace"
      infos="Retrouvez les membres de votre espace et gérez leurs rôles et leurs accès."
    >
      {isLoading && <LoadingBubble label="Chargement des membres" />}
      {/* The sections appear together, so that no button moves away from under a finger. */}
      <div hidden={isLoading} className="flex flex-col gap-8">
        {lists.map(
          ({ failureTitle, error, reload }) =>
            error && (
              <ErrorPage
                key={failureTitle}
                mode="banner"
                title={failureTitle}
                error={new Error(error)}
                onRetry={() => reload()}
              />
            ),
        )}
        <EspaceMembresSection />
        <EspaceInvitationsSection />
        <EspaceCoproprietairesSection />
        {/* Alone here once the person's role opens none of the lists. */}
        <div className="hidden only:block">
          <EmptyState icon={Lock} titre="Accès réservé" text="Votre rôle ne permet pas de consulter les membres." />
        </div>
      </div>
    </PageHeader>
  );
};

export default EspaceMembresPage;
