/** The first message in the errors of a form, or of a field whose value is an object. */
export const firstMessage = (errors: unknown): string | undefined => {
  if (typeof errors !== "object" || errors === null) return undefined;
  if ("message" in errors && typeof errors.message === "string") return errors.message;
  return Object.values(errors).map(firstMessage).find(Boolean);
};
