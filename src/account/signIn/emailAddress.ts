/** The props of an e-mail field, which no keyboard should correct. */
export const emailInputProps = {
  type: "email",
  autoComplete: "email",
  autoCapitalize: "none",
  spellCheck: false,
  required: true,
} as const;

export const invalidEmailMessage = "Saisissez une adresse email valide.";

/** As lenient as the browser's own check, so that no existing account is locked out. */
export const isEmailAddress = (text: string) => /^[^\s@]+@[^\s@]+$/.test(text);

/** An address as the platform keeps it: in lower case, without a space. */
export const isRegistrationEmail = (text: string) =>
  text === text.toLowerCase() && /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(text);
