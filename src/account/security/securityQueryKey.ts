/** What the security page shows belongs to one session: the next person on this device must not see it. */
export const securityQueryKey = (sessionId: string, ...rest: string[]) => ["security", sessionId, ...rest];
