import type { UseQueryResult } from "@tanstack/react-query";
import { Trash2, Users } from "lucide-react";
import { espacesApi } from "@/core/api/espacesApi";
import { type EspaceMember, invitableEspaceRoles } from "@/core/records/espace";
import type { EspaceMemberChanges } from "@/core/records/espaceRequests";
import { useMay } from "@/core/workspace/useMay";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Select } from "@/ui/inputs/Select";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { showToast } from "@/ui/toasts/showToast";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceMemberStatusLabel, espaceRoleLabel } from "../espaceLabels";
import { Person } from "../Person";
import { MemberStatusBadge } from "./MemberStatusBadge";
import { memberAvatar, memberDisplayName } from "./memberIdentity";

const openStatuses = ["active", "suspended"] as const;

/** The members, their roles and their access; to be changed by those who may. */
export const EspaceMembresSection = ({ members }: { members: UseQueryResult<EspaceMember[]> }) => (
  <section className="flex flex-col gap-4">
    <SectionHeader titre="Membres" infos="Accès, rôles et statut des membres de l’espace." />
    <QueryView
      query={members}
      loading="Chargement des membres"
      empty={<EmptyState icon={Users} titre="Aucun membre" text="Les collaborateurs actifs apparaîtront ici." />}
    >
      {(rows) => <MemberTable members={rows} />}
    </QueryView>
  </section>
);

const describeChange = (changes: EspaceMemberChanges) => {
  if ("role" in changes) return "Rôle du membre mis à jour.";
  return changes.status === "removed" ? "Membre retiré." : "Statut du membre mis à jour.";
};

const keyOfSelect = ({ espaceMembreId }: EspaceMember, field: "role" | "status") => `${espaceMembreId} ${field}`;

const MemberTable = ({ members }: { members: EspaceMember[] }) => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  useFollowedPresence(members.map(({ utilisateurId }) => utilisateurId));
  const change = useAction(
    ({ espaceMembreId }: EspaceMember, changes: EspaceMemberChanges) =>
      espacesApi.updateMember(espaceId, espaceMembreId, changes),
    {
      success: (_result, _member, changes) => describeChange(changes),
      invalidates: [["espace", "membres"]],
      keyOf: (member, changes) => keyOfSelect(member, "role" in changes ? "role" : "status"),
    },
  );
  // The select that was just used stays enabled, or it would lose the focus.
  const isHeld = (member: EspaceMember, field: "role" | "status") =>
    change.isPending && !change.isPendingFor(keyOfSelect(member, field));

  const isManageable = ({ role, status }: EspaceMember) =>
    may("espace.members.manage") && role !== "proprietaire" && status !== "removed";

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
      label: "",
      render: (member) =>
        isManageable(member) ? (
          <MemberSelect
            member={member}
            subject="Rôle"
            values={invitableEspaceRoles}
            labelOf={espaceRoleLabel}
            value={member.role}
            disabled={isHeld(member, "role")}
            onChoose={(role) => change.run(member, { role })}
          />
        ) : (
          espaceRoleLabel(member.role)
        ),
    },
    {
      key: "statut",
      header: "Statut",
      label: "",
      render: (member) =>
        isManageable(member) ? (
          <MemberSelect
            member={member}
            subject="Statut"
            values={openStatuses}
            labelOf={espaceMemberStatusLabel}
            value={member.status}
            disabled={isHeld(member, "status")}
            onChoose={(status) => change.run(member, { status })}
          />
        ) : (
          <MemberStatusBadge status={member.status} />
        ),
    },
    {
      key: "arrivee",
      header: "Arrivée",
      render: ({ joinedAt }) => <EspaceMoment at={joinedAt} />,
    },
    {
      key: "actions",
      header: "",
      render: (member) =>
        isManageable(member) && (
          <BoutonIcon
            icon={Trash2}
            danger
            title="Retirer le membre"
            aria-label={`Retirer ${member.email} de l’espace`}
            disabled={change.isPending}
            onClick={() => change.run(member, { status: "removed" })}
          />
        ),
    },
  ];
  return <FtTable rows={members} columns={columns} getRowKey={({ espaceMembreId }) => espaceMembreId} />;
};

type MemberSelectProps<Value extends string> = {
  member: EspaceMember;
  subject: "Rôle" | "Statut";
  values: readonly Value[];
  labelOf: (value: Value) => string;
  value: string;
  disabled: boolean;
  onChoose: (value: Value) => void;
};

/** The row shows whom and what the select is about: its label is for screen readers. */
const MemberSelect = <Value extends string>({
  member,
  subject,
  values,
  labelOf,
  onChoose,
  ...select
}: MemberSelectProps<Value>) => {
  const choose = (text: string) => {
    const chosen = values.find((known) => known === text);
    if (chosen) onChoose(chosen);
    else showToast("error", `Le ${subject.toLowerCase()} sélectionné est invalide.`);
  };
  return (
    <div className="[&_.input-label]:sr-only">
      <Select
        {...select}
        mode="label"
        label={`${subject} de ${memberDisplayName(member)}`}
        placeholder={`Choisir un ${subject.toLowerCase()}`}
        options={values.map((known) => ({ value: known, label: labelOf(known) }))}
        onChange={choose}
      />
    </div>
  );
};
