import { Trash2, Users } from "lucide-react";
import { espacesApi } from "@/core/api/espacesApi";
import { type EspaceMember, invitableEspaceRoles } from "@/core/records/espace";
import type { EspaceMemberChanges } from "@/core/records/espaceRequests";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceMemberStatusLabel, espaceRoleLabel } from "../espaceLabels";
import { formatEspaceDateTime } from "../formatEspaceDateTime";
import { isPermissionGranted } from "../isPermissionGranted";
import { Person } from "../Person";
import { MemberSelect } from "./MemberSelect";
import { MemberStatusBadge } from "./MemberStatusBadge";
import { memberAvatar } from "./memberIdentity";
import { RoleGuide } from "./RoleGuide";
import { useEspaceMembers } from "./useEspaceMembers";

const openStatuses = ["active", "suspended"] as const;

/** The members, their roles and their access; to be changed by those who may. */
export const EspaceMembresSection = () => {
  const { espaceId, permissions, actionPending, runMutation } = useEspaceWorkspace();
  const { members, reload } = useEspaceMembers();
  useFollowedPresence(members?.map(({ utilisateurId }) => utilisateurId) ?? []);
  if (!members) return null;

  const mayManage = isPermissionGranted(permissions, "espace.members.manage");
  const isManageable = ({ role, status }: EspaceMember) => mayManage && role !== "proprietaire" && status !== "removed";
  const change = ({ espaceMembreId }: EspaceMember, changes: EspaceMemberChanges, success: string) =>
    runMutation(() => espacesApi.updateMember(espaceId, espaceMembreId, changes), success, reload);

  const columns: FtTableColumn<EspaceMember>[] = [
    {
      key: "utilisateur",
      header: "Utilisateur",
      render: (member) => (
        <Person avatar={memberAvatar(member)} verified={member.verified} size={40}>
          utilisateur n°{member.utilisateurId}
        </Person>
      ),
    },
    {
      key: "role",
      header: "Rôle",
      fullWidth: true,
      render: (member) =>
        isManageable(member) ? (
          <MemberSelect
            member={member}
            subject="Rôle"
            placeholder="Choisir un rôle"
            values={invitableEspaceRoles}
            labelOf={espaceRoleLabel}
            value={member.role}
            onChoose={(role) => change(member, { role }, "Rôle du membre mis à jour.")}
          />
        ) : (
          espaceRoleLabel(member.role)
        ),
    },
    {
      key: "statut",
      header: "Statut",
      render: (member) =>
        isManageable(member) ? (
          <MemberSelect
            member={member}
            subject="Statut"
            placeholder="Choisir un statut"
            values={openStatuses}
            labelOf={espaceMemberStatusLabel}
            value={member.status}
            onChoose={(status) => change(member, { status }, "Statut du membre mis à jour.")}
          />
        ) : (
          <MemberStatusBadge status={member.status} />
        ),
    },
    {
      key: "arrivee",
      header: "Arrivée",
      render: ({ joinedAt }) => <time dateTime={joinedAt}>{formatEspaceDateTime(joinedAt)}</time>,
    },
    {
      key: "actions",
      header: "",
      render: (member) =>
        isManageable(member) && (
          <BoutonIcon
            icon={Trash2}
            title="Retirer le membre"
            aria-label={`Retirer ${member.email} de l’espace`}
            disabled={actionPending}
            onClick={() => change(member, { status: "removed" }, "Membre retiré.")}
          />
        ),
    },
  ];
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader titre="Membres" infos="Accès, rôles et statut des membres de l’espace." />
      {members.length === 0 ? (
        <EmptyState icon={Users} titre="Aucun membre" text="Les collaborateurs actifs apparaîtront ici." />
      ) : (
        <FtTable rows={members} columns={columns} getRowKey={({ espaceMembreId }) => espaceMembreId} />
      )}
      <RoleGuide />
    </section>
  );
};
