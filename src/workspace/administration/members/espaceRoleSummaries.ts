import type { EspaceRole } from "@/core/records/espace";

/** What each role is for. What exactly it may do is the platform's decision. */
export const espaceRoleSummaries: Record<EspaceRole, string> = {
  proprietaire: "Décide de tout, et seul peut transférer la propriété de l’espace.",
  admin: "Gère l’espace : membres, invitations, applications et réglages.",
  gerant: "Suit toute l’activité au quotidien, sans gérer l’espace ni ses membres.",
  comptable: "Tient les comptes et les factures.",
  caissier: "Enregistre les ventes et les encaissements.",
  employe: "Consulte ce dont son travail a besoin.",
};
