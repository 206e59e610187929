import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useCrmIntegrations } from "../../crmQueries";
import type { CrmPartner } from "../../records/contact";
import { mailHref } from "../contactLinks";

export const CrmConversationsSection = ({
  contact: { name, email },
}: {
  contact: Pick<CrmPartner, "name" | "email">;
}) => {
  if (!useCrmIntegrations().isActive("crmToMessages")) return null;
  return (
    <SectionHeader
      mode="card"
      titre="Conversations"
      infos="Recherchez les échanges de cet interlocuteur dans Message, sans dupliquer leur contenu."
    >
      <div className="flex flex-wrap gap-2">
        <WorkspaceLink
          href={`/espace/messages/listes-messages?search=${encodeURIComponent(name)}`}
          className="btn-blanc"
        >
          Rechercher les conversations dans Message
        </WorkspaceLink>
        {email && (
          <WorkspaceLink href={mailHref(email)} className="btn-blanc">
            Écrire un email
          </WorkspaceLink>
        )}
      </div>
      <p className="text-muted text-sm">
        Vérifiez l’identité du correspondant dans Message avant de rattacher un échange au dossier.
      </p>
    </SectionHeader>
  );
};
