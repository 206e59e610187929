/**
 * Logs a realtime failure to the console behind one `[socket]` prefix.
 */
export const reportSocketError = (sentence: string, error: unknown) => console.error(`[socket] ${sentence}`, error);
