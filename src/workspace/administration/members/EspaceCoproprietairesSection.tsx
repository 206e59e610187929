import { KeyRound, UserCog } from "lucide-react";
import { useState } from "react";
import type { EspaceMember } from "@/core/records/espace";
import { askManager } from "@/core/values/askManager";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { espaceRoleLabel } from "../espaceLabels";
import { MemberStatusBadge } from "./MemberStatusBadge";
import { OwnershipTransferModal } from "./OwnershipTransferModal";

const columns: FtTableColumn<EspaceMember>[] = [
  { key: "utilisateur", header: "Utilisateur", render: ({ email }) => email },
  { key: "role", header: "Rôle", label: "", render: ({ role }) => espaceRoleLabel(role) },
  { key: "statut", header: "Statut", render: ({ status }) => <MemberStatusBadge status={status} /> },
  {
    key: "utilisateurId",
    header: "Utilisateur n°",
    isNumber: true,
    isKeyFigure: false,
    render: ({ utilisateurId }) => utilisateurId,
  },
];

/** Who owns the workspace, and handing it over. */
export const EspaceCoproprietairesSection = ({ members }: { members: EspaceMember[] | undefined }) => {
  const may = useMay();
  const mayRead = may("espace.members.read");
  const mayTransfer = may("espace.ownership.transfer");
  const [isTransferring, setTransferring] = useState(false);
  if (!mayRead && !mayTransfer) return null;

  const owners = members?.filter(({ role }) => role === "proprietaire");
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Copropriétaires"
        infos="Propriétaires de l’espace et transfert de propriété."
        action={
          mayTransfer && (
            <Button icon={KeyRound} onClick={() => setTransferring(true)}>
              Transférer la propriété
            </Button>
          )
        }
      />
      {!mayRead && <p className="card">La liste des copropriétaires exige la permission membres. {askManager}</p>}
      {owners?.length === 0 && (
        <EmptyState
          icon={UserCog}
          titre="Aucun propriétaire"
          text="Le contrat espace ne retourne aucun propriétaire."
        />
      )}
      {owners && owners.length > 0 && (
        <FtTable rows={owners} columns={columns} getRowKey={({ espaceMembreId }) => espaceMembreId} />
      )}
      <OwnershipTransferModal open={isTransferring} members={members ?? []} onClose={() => setTransferring(false)} />
    </section>
  );
};
