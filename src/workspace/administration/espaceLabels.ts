import type { VerificationStatus } from "@/core/records/account";
import type { EspaceMemberStatus, EspaceRole, InvitableEspaceRole, InvitationStatus } from "@/core/records/espace";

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

/** What a role opens, in the words of whoever gives it. */
export const describeRole = labelsOf<InvitableEspaceRole>("role", {
  admin: "Peut tout faire dans l’espace, sauf en transférer la propriété.",
  gerant: "Utilise toutes les applications, sans gérer les membres ni les réglages de l’espace.",
  comptable: "Tient la comptabilité et les factures, et consulte les ventes.",
  caissier:
    "Vend, facture et encaisse, aussi les tickets Wi-Fi. Suit les clients et leurs relances ; voit les affaires, sans les créer ni les faire avancer.",
  employe: "Consulte les produits et les clients, et demande ses congés. Ne peut pas vendre.",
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
