import type { SystemRole, UtilisateurProfile } from "@/core/records/account";
import type { Espace, EspaceMemberStatus, EspaceRole } from "@/core/records/espace";
import { collection } from "./store";

/** A person's account, as kept: the profile, how to sign in, and what the platform knows of them. */
export type Utilisateur = Omit<UtilisateurProfile, "profilComplet"> & {
  email: string;
  passwordHash: string;
  accountType: "customer" | "staff";
  statut: "active" | "suspended" | "disabled" | "archived";
  systemRoles: SystemRole[];
  verified: boolean;
  totpSecret: string | null;
  twoFactorEnabledAt: string | null;
};
export const utilisateurs = collection<Utilisateur>()("utilisateurs", "utilisateurId");

export type StoredEspace = Espace & { fuseauHoraire: string; devise: string };
export const espaces = collection<StoredEspace>()("espaces", "espaceId");

/** Who belongs to which workspace, and as what. */
export type Membre = {
  espaceMembreId: number;
  espaceId: number;
  utilisateurId: number;
  role: EspaceRole;
  status: EspaceMemberStatus;
  joinedAt: string;
  dateCreation: string;
  dateModification: string;
};
export const membres = collection<Membre>()("membres", "espaceMembreId");
