import { Mail, Trash2, UserPlus } from "lucide-react";
import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceInvitation } from "@/core/records/espace";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceRoleLabel, invitationStatusLabel } from "../espaceLabels";
import { formatEspaceDateTime } from "../formatEspaceDateTime";
import { isPermissionGranted } from "../isPermissionGranted";
import { InvitationModal } from "./InvitationModal";
import { useEspaceInvitations } from "./useEspaceInvitations";

/** The people who were invited, and what became of it. */
export const EspaceInvitationsSection = () => {
  const { permissions } = useEspaceWorkspace();
  const { mayRead, invitations, reload } = useEspaceInvitations();
  const mayManage = isPermissionGranted(permissions, "espace.invitations.manage");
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
      {!mayRead && <p className="card">Votre rôle ne permet pas de consulter les invitations.</p>}
      {invitations && <InvitationList invitations={invitations} mayManage={mayManage} reload={reload} />}
      <InvitationModal open={isInviting} onClose={() => setInviting(false)} reload={reload} />
    </section>
  );
};

type InvitationListProps = {
  invitations: EspaceInvitation[];
  mayManage: boolean;
  reload: () => Promise<unknown>;
};

const tones = {
  pending: "warning",
  accepted: "good",
  rejected: "neutral",
  expired: "neutral",
  revoked: "neutral",
} as const;

const InvitationList = ({ invitations, mayManage, reload }: InvitationListProps) => {
  const { espaceId, actionPending, runMutation } = useEspaceWorkspace();
  if (invitations.length === 0)
    return (
      <EmptyState
        icon={Mail}
        titre="Aucune invitation"
        text="Les invitations en cours et leur statut apparaîtront ici."
      />
    );

  const revoke = ({ espaceInvitationId }: EspaceInvitation) =>
    runMutation(() => espacesApi.revokeInvitation(espaceId, espaceInvitationId), "Invitation révoquée.", reload);
  const columns: FtTableColumn<EspaceInvitation>[] = [
    { key: "email", header: "Email", render: ({ email }) => email },
    { key: "role", header: "Rôle", render: ({ role }) => espaceRoleLabel(role) },
    {
      key: "statut",
      header: "Statut",
      render: ({ status }) => <StatusBadge tone={tones[status]}>{invitationStatusLabel(status)}</StatusBadge>,
    },
    {
      key: "expiration",
      header: "Expiration",
      render: ({ expiration }) => <time dateTime={expiration}>{formatEspaceDateTime(expiration)}</time>,
    },
    {
      key: "actions",
      header: "",
      render: (invitation) =>
        mayManage &&
        invitation.status === "pending" && (
          <BoutonIcon
            icon={Trash2}
            title="Révoquer l’invitation"
            aria-label={`Révoquer l’invitation de ${invitation.email}`}
            disabled={actionPending}
            onClick={() => revoke(invitation)}
          />
        ),
    },
  ];
  return <FtTable rows={invitations} columns={columns} getRowKey={({ espaceInvitationId }) => espaceInvitationId} />;
};
