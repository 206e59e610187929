import type { UtilisateurProfile } from "@/core/records/account";

/** The first and the last name, as far as the person has given them. */
export const fullNameOf = ({ prenom, nom }: Pick<UtilisateurProfile, "prenom" | "nom">) =>
  [prenom, nom]
    .map((part) => part?.trim())
    .filter(Boolean)
    .join(" ");
