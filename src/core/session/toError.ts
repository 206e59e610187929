/** The thrown value if it is an Error, else a new one with the given message. */
export const toError = (thrown: unknown, message: string) => (thrown instanceof Error ? thrown : new Error(message));
