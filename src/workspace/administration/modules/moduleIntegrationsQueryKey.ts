/**
 * Holds the workspace id, so each workspace gets its own cache entry.
 */
export const moduleIntegrationsQueryKey = (espaceId: number) => ["espace-module-integrations", espaceId];
