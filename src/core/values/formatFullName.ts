/** The first and the last name, as far as they are known; empty without either. */
export const formatFullName = ({ prenom, nom }: { prenom?: string | null; nom?: string | null }) =>
  [prenom?.trim(), nom?.trim()].filter(Boolean).join(" ");
