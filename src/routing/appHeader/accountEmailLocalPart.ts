/** What stands before the "@": how a person is greeted whose name isn't known. */
export const accountEmailLocalPart = (email: string) => {
  if (email === "") throw new Error("L’adresse email du compte ne peut pas être vide.");
  const at = email.indexOf("@");
  if (at < 1 || at === email.length - 1) throw new Error("L’adresse email du compte est invalide.");
  return email.slice(0, at);
};
