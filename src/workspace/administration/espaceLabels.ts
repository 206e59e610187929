import type { VerificationStatus } from "@/core/records/account";
import type { EspaceMemberStatus, EspaceRole, InvitationStatus } from "@/core/records/espace";

const labelsOf =
  <Value extends string>(field: string, labels: Record<Value, string>) =>
  (value: Value) => {
    if (!Object.hasOwn(labels, value)) {
      throw new Error(`La valeur ${value} du champ ${field} n’est pas prise en charge.`);
    }
    return labels[value];
  };

export const espaceRoleLabel = labelsOf<EspaceRole>("role", {
  proprietaire: "Propriétaire",
  admin: "Administrateur",
  gerant: "Gérant",
  comptable: "Comptable",
  caissier: "Caissier",
  employe: "Employé",
});

export const espaceMemberStatusLabel = labelsOf<EspaceMemberStatus>("memberStatus", {
  active: "Actif",
  suspended: "Suspendu",
  removed: "Retiré",
});

export const invitationStatusLabel = labelsOf<InvitationStatus>("invitationStatus", {
  pending: "En attente",
  accepted: "Acceptée",
  rejected: "Refusée",
  expired: "Expirée",
  revoked: "Révoquée",
});

export const verificationStatusLabel = labelsOf<VerificationStatus>("kycStatus", {
  pending: "En cours",
  approved: "Validée",
  rejected: "Refusée",
});
