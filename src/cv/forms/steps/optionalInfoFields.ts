/**
 * Lists the optional personal fields in the order in which the form shows them and their buttons.
 * Each key is also the one used in the step data and in the saved CV, and `isDate` selects a date
 * input.
 */
type OptionalInfoField = { key: string; label: string; placeholder?: string; isDate?: true };

export const optionalInfoFields: OptionalInfoField[] = [
  { key: "dateNaissance", label: "Date de naissance", isDate: true },
  { key: "lieuNaissance", label: "Lieu de naissance", placeholder: "Entrez votre lieu de naissance" },
  { key: "permisConduire", label: "Permis de conduire", placeholder: "Entrez votre permis de conduire" },
  { key: "sexe", label: "Sexe", placeholder: "Ex : Féminin" },
  { key: "nationalite", label: "Nationalité", placeholder: "Entrez votre nationalité" },
  { key: "etatCivil", label: "État civil", placeholder: "Ex : Célibataire" },
  { key: "cin", label: "CIN", placeholder: "Entrez votre CIN" },
];
