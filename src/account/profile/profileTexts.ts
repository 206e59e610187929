import type { UtilisateurProfile } from "@/core/records/account";

export const profileTextNames = ["nom", "prenom", "telephone", "dateNaissance", "adresse"] as const;
type ProfileTexts = Record<(typeof profileTextNames)[number], string>;

/** The profile as it is typed: what is not known yet is an empty field. */
export const readProfileTexts = ({
  nom,
  prenom,
  telephone,
  dateNaissance,
  adresse,
}: UtilisateurProfile): ProfileTexts => ({
  nom: nom ?? "",
  prenom: prenom ?? "",
  telephone: telephone ?? "",
  dateNaissance: dateNaissance ?? "",
  adresse: adresse ?? "",
});

/** What is sent of it. */
export const toProfileChanges = ({ nom, prenom, telephone, dateNaissance, adresse }: ProfileTexts) => ({
  nom: nom.trim(),
  prenom: prenom.trim(),
  telephone: telephone.trim(),
  dateNaissance: dateNaissance || null,
  adresse: adresse.trim() || null,
});
