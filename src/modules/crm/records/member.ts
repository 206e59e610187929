export type CrmMember = {
  utilisateurId: number;
  prenom: string | null;
  nom: string | null;
  email: string;
  photo: string | null;
  status: string;
};

/** The member in charge of a record: a user id and that person’s name, or null twice. */
export type CrmAssignment = { assigneA: number | null; assigneeName: string | null };
