import type { PublicModuleRecord } from "@/core/records/publicModules";

/** A module as the platform publishes it, for tests. */
export const testModule = (changes: Partial<PublicModuleRecord>): PublicModuleRecord => ({
  codeModule: "ventes",
  nomModule: "Ventes",
  descriptionModule: "Devis et commandes.",
  pathModule: "/espace/ventes",
  publier: true,
  maintenance: false,
  versionModule: "1.0",
  groupeModule: "commerce",
  permissionsModule: [],
  ...changes,
});
