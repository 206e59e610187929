/** What a new password must have, and whether it does. */
export const passwordRules = (password: string) => [
  { key: "length", label: "8 caractères minimum", isMet: password.length >= 8 },
  { key: "lowercase", label: "Une lettre minuscule", isMet: /[a-z]/.test(password) },
  { key: "uppercase", label: "Une lettre majuscule", isMet: /[A-Z]/.test(password) },
  { key: "number", label: "Un chiffre", isMet: /[0-9]/.test(password) },
  { key: "symbol", label: "Un symbole", isMet: /[^A-Za-z0-9]/.test(password) },
];

/** Password fields stop here. */
export const longestPassword = 128;

export const isStrongPassword = (password: string) =>
  password.length <= longestPassword && passwordRules(password).every(({ isMet }) => isMet);
