import type { RegistrationDraft } from "@/core/records/account";

type Profile = NonNullable<RegistrationDraft["profil"]>;

const isTrimmed = (text: string) => text === text.trim();

/** The first thing that a profile must mend before it is sent, under the name of its field. */
export const checkProfile = ({ nom, prenom, telephone }: Profile): Partial<Profile> | null => {
  if (!nom || !isTrimmed(nom)) return { nom: "Le nom est obligatoire et ne doit pas avoir d’espaces aux extrémités." };
  if (!prenom || !isTrimmed(prenom))
    return { prenom: "Le prénom est obligatoire et ne doit pas avoir d’espaces aux extrémités." };
  if (!isTrimmed(telephone)) return { telephone: "Le téléphone ne doit pas avoir d’espaces aux extrémités." };
  return null;
};
