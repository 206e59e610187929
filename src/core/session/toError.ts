/** What was thrown, as an error: the message says what failed when it wasn't one. */
export const toError = (thrown: unknown, message: string) => (thrown instanceof Error ? thrown : new Error(message));
