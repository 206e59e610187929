import {
  field,
  listOf,
  oneOf,
  readBoolean,
  readMembers,
  readNonEmptyString,
  readRecord,
  readWithMessage,
  requireArray,
} from "./checks";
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

const permissionMembers = { key: readNonEmptyString, description: readNonEmptyString };

const parseModulePermission = (value: unknown, path: string) => readRecord(value, path, permissionMembers);

const mainMembers = {
  codeModule: oneOf(moduleKeys),
  nomModule: readNonEmptyString,
  pathModule: readNonEmptyString,
  publier: readBoolean,
  maintenance: readBoolean,
};

const parsePublicModule = (value: unknown, path: string) =>
  readRecord(value, path, {
    permissionsModule: field(listOf(parseModulePermission)),
    ...mainMembers,
    versionModule: readNonEmptyString,
    descriptionModule: readNonEmptyString,
    groupeModule: oneOf(moduleGroups),
  });
export type PublicModuleRecord = ReturnType<typeof parsePublicModule>;

const parseModule = (value: unknown, path: string) =>
  readMembers(value, path, {
    permissionsModule: field(listOf((permission, place) => readMembers(permission, place, permissionMembers))),
    ...mainMembers,
    descriptionModule: readNonEmptyString,
    groupeModule: readNonEmptyString,
  });
/** A module as far as the application uses it. */
export type ModuleRecord = ReturnType<typeof parseModule>;

/** The modules that this version of the application can read: a later one may offer more, and say more of each. */
export const parseReadableModules = (data: unknown) =>
  requireArray(data, "data").flatMap((value, index) => {
    try {
      return [parseModule(value, `data[${index}]`)];
    } catch (error) {
      console.error("[modules] Un module du catalogue est illisible.", error);
      return [];
    }
  });

/** The modules of the platform, as everybody may read them. */
export const parsePublicModules = (data: unknown) =>
  readWithMessage(
    () => listOf(parsePublicModule)(data, "data"),
    (path) => `La réponse d’administration des modules est invalide à ${path}.`,
  );
