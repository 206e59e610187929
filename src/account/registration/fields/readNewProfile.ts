import type { UtilisateurProfile } from "@/core/records/account";

/** What every new account has; a profile that lacks any of it is refused. */
export const readNewProfile = ({ nom, prenom, telephone }: UtilisateurProfile) => {
  if (!nom) throw new Error("Le profil créé ne contient pas de nom.");
  if (!prenom) throw new Error("Le profil créé ne contient pas de prénom.");
  if (!telephone) throw new Error("Le profil créé ne contient pas de téléphone.");
  return { nom, prenom, telephone };
};
