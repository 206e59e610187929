/*
 * Puts French labels on invitable roles and invitation statuses; typed as `Record`, both maps fail
 * to compile as soon as a role or status has no label.
 */
import type { InvitableEspaceRole, InvitationStatus } from "@/core/records/espace";

export const invitationRoleLabels: Record<InvitableEspaceRole, string> = {
  admin: "Administrateur",
  gerant: "Gérant",
  comptable: "Comptable",
  caissier: "Caissier",
  employe: "Employé",
};

export const invitationStatusLabels: Record<InvitationStatus, string> = {
  pending: "En attente",
  accepted: "Acceptée",
  rejected: "Refusée",
  expired: "Expirée",
  revoked: "Révoquée",
};
