/**
 * Holds the input props for both name fields, with their common limits shared.
 */
const shared = { maxLength: 100, required: true };

export const nameInputProps = {
  nom: { ...shared, label: "Nom", placeholder: "Nom", autoComplete: "family-name" },
  prenom: { ...shared, label: "Prénom", placeholder: "Prénom", autoComplete: "given-name" },
};
