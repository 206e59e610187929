/** The French sentence of whatever an operation threw, or the given one when it carries none. */
export const getErrorMessage = (error: unknown, fallback: string) => {
  if (error instanceof Error && error.message) return error.message;
  return typeof error === "string" && error.trim() ? error : fallback;
};
