import { field, listOf, oneOf, readBoolean, readNonEmptyString, readRecord, readWithMessage } from "./checks";
import { moduleKeys } from "./moduleKeys";

export const moduleGroups = [
  "commerce",
  "finances",
  "operations",
  "communications",
  "productivite",
  "infrastructures",
] as const;
export type ModuleGroup = (typeof moduleGroups)[number];

const parseModulePermission = (value: unknown, path: string) =>
  readRecord(value, path, { key: readNonEmptyString, description: readNonEmptyString });

const parsePublicModule = (value: unknown, path: string) =>
  readRecord(value, path, {
    permissionsModule: field(listOf(parseModulePermission)),
    codeModule: oneOf(moduleKeys),
    nomModule: readNonEmptyString,
    pathModule: readNonEmptyString,
    publier: readBoolean,
    maintenance: readBoolean,
    versionModule: readNonEmptyString,
    descriptionModule: readNonEmptyString,
    groupeModule: oneOf(moduleGroups),
  });
export type PublicModuleRecord = ReturnType<typeof parsePublicModule>;

/** The modules of the platform, as everybody may read them. */
export const parsePublicModules = (data: unknown) =>
  readWithMessage(
    () => listOf(parsePublicModule)(data, "data"),
    (path) => `La réponse d’administration des modules est invalide à ${path}.`,
  );
