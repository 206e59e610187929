/** The query that tells whether the platform lets people in through a provider. */
export const socialConfigKey = (provider: string) => ["socialAuthConfig", provider];
