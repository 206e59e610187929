import type { UseQueryResult } from "@tanstack/react-query";
import { Mail, Trash2, UserPlus } from "lucide-react";
import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceInvitation } from "@/core/records/espace";
import { askManager } from "@/core/values/askManager";
import { useMay } from "@/core/workspace/useMay";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceRoleLabel, invitationStatusLabel } from "../espaceLabels";
import { InvitationModal } from "./InvitationModal";

/** The people who were invited, and what became of it. */
export const EspaceInvitationsSection = ({ invitations }: { invitations: UseQueryResult<EspaceInvitation[]> }) => {
  const may = useMay();
  const mayRead = may("espace.invitations.read");
  const mayManage = may("espace.invitations.manage");
  const [isInviting, setInviting] = useState(false);
  if (!mayRead && !mayManage) return null;
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Invitations"
        infos="Invitez vos membres sans achat de siège. Les membres internes sont comptés au prochain paiement de l’abonnement de cet espace."
        action={
          mayManage && (
            <Button look="main" icon={UserPlus} onClick={() => setInviting(true)}>
              Inviter un membre
            </Button>
          )
        }
      />
      {!mayRead && <p className="card">Votre rôle ne permet pas de consulter les invitations. {askManager}</p>}
      <QueryView
        query={invitations}
        loading="Chargement des invitations"
        empty={
          <EmptyState
            icon={Mail}
            titre="Aucune invitation"
            text="Les invitations en cours et leur statut apparaîtront ici."
          />
        }
      >
        {(rows) => <InvitationTable invitations={rows} mayManage={mayManage} />}
      </QueryView>
      <InvitationModal open={isInviting} onClose={() => setInviting(false)} />
    </section>
  );
};

const tones = {
  pending: "info",
  accepted: "good",
  rejected: "neutral",
  expired: "neutral",
  revoked: "neutral",
} as const;

const InvitationTable = ({ invitations, mayManage }: { invitations: EspaceInvitation[]; mayManage: boolean }) => {
  const { espaceId } = useEspaceWorkspace();
  const revoke = useAction((invitationId: number) => espacesApi.revokeInvitation(espaceId, invitationId), {
    success: "Invitation révoquée.",
    invalidates: [["espace", "invitations"]],
  });

  const columns: FtTableColumn<EspaceInvitation>[] = [
    { key: "email", header: "Email", render: ({ email }) => email },
    { key: "role", header: "Rôle", label: "", render: ({ role }) => espaceRoleLabel(role) },
    {
      key: "statut",
      header: "Statut",
      render: ({ status }) => <StatusBadge tone={tones[status]}>{invitationStatusLabel(status)}</StatusBadge>,
    },
    {
      key: "expiration",
      header: "Expiration",
      render: ({ expiration }) => <EspaceMoment at={expiration} />,
    },
    {
      key: "actions",
      header: "",
      render: (invitation) =>
        mayManage &&
        invitation.status === "pending" && (
          <BoutonIcon
            icon={Trash2}
            danger
            title="Révoquer l’invitation"
            aria-label={`Révoquer l’invitation de ${invitation.email}`}
            disabled={revoke.isPending}
            onClick={() => revoke.run(invitation.espaceInvitationId)}
          />
        ),
    },
  ];
  return <FtTable rows={invitations} columns={columns} getRowKey={({ espaceInvitationId }) => espaceInvitationId} />;
};
