import { Lock } from "lucide-react";
import { PageHeader } from "@/routing/header/PageHeader";
import { EmptyState } from "@/ui/EmptyState";
import { EspaceCoproprietairesSection } from "./EspaceCoproprietairesSection";
import { EspaceInvitationsSection } from "./EspaceInvitationsSection";
import { EspaceMembresSection } from "./EspaceMembresSection";
import { UnavailableMembers } from "./UnavailableMembers";

/** Who belongs to the workspace, as what, and who is to join them. */
const EspaceMembresPage = () => (
  <PageHeader
    titre="Membres de l’espace"
    infos="Retrouvez les membres de votre espace et gérez leurs rôles et leurs accès."
  >
    <div className="flex flex-col gap-8">
      <UnavailableMembers />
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

export default EspaceMembresPage;
