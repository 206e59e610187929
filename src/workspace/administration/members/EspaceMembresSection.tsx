import type { UseQueryResult } from "@tanstack/react-query";
import { Trash2, Users } from "lucide-react";
import { useRef, useState } from "react";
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
      keyOf: ({ espaceMembreId }) => espaceMembreId,
    },
  );
  /** The selects of the member who is being changed stay open, for who corrects a choice at once. */
  const isHeld = ({ espaceMembreId }: EspaceMember) => change.isPending && !change.isPendingFor(espaceMembreId);
  /** One after the other, so that the last choice holds. */
  const lastChange = useRef<Promise<unknown>>(Promise.resolve());
  const changeNext: typeof change.run = (...choice) => {
    const next = lastChange.current.then(() => change.run(...choice));
    lastChange.current = next;
    return next;
  };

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
            disabled={isHeld(member)}
            onChoose={(role) => changeNext(member, { role })}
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
            disabled={isHeld(member)}
            onChoose={(status) => changeNext(member, { status })}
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
  onChoose: (value: Value) => Promise<unknown>;
};

/** The row shows whom and what the select is about: its label is for screen readers. */
const MemberSelect = <Value extends string>({
  member,
  subject,
  values,
  labelOf,
  value,
  onChoose,
  ...select
}: MemberSelectProps<Value>) => {
  /** The last choice, until the list shows it. */
  const [choice, setChoice] = useState<{ value: Value } | null>(null);
  const choose = async (text: string) => {
    const chosen = values.find((known) => known === text);
    if (!chosen) return showToast("error", `Le ${subject.toLowerCase()} sélectionné est invalide.`);
    const next = { value: chosen };
    setChoice(next);
    await onChoose(chosen);
    setChoice((current) => (current === next ? null : current));
  };
  return (
    <div className="[&_.input-label]:sr-only">
      <Select
        {...select}
        mode="label"
        label={`${subject} de ${memberDisplayName(member)}`}
        placeholder={`Choisir un ${subject.toLowerCase()}`}
        value={choice?.value ?? value}
        options={values.map((known) => ({ value: known, label: labelOf(known) }))}
        onChange={choose}
      />
    </div>
  );
};
