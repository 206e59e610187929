import * as v from "valibot";
import { answerParser, exactObject, filledText, missingData, openObject } from "./answers";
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

const permissionEntries = { key: filledText, description: filledText };

const mainEntries = {
  codeModule: v.picklist(moduleKeys),
  nomModule: filledText,
  pathModule: filledText,
  publier: v.boolean(),
  maintenance: v.boolean(),
};

const publicModuleSchema = exactObject({
  permissionsModule: v.array(exactObject(permissionEntries)),
  ...mainEntries,
  versionModule: filledText,
  descriptionModule: filledText,
  groupeModule: v.picklist(moduleGroups),
});
export type PublicModuleRecord = v.InferOutput<typeof publicModuleSchema>;

const moduleSchema = openObject({
  permissionsModule: v.array(openObject(permissionEntries)),
  ...mainEntries,
  descriptionModule: filledText,
  groupeModule: filledText,
});
/** A module as far as the application uses it. */
export type ModuleRecord = v.InferOutput<typeof moduleSchema>;

const parseList = answerParser(v.array(v.unknown()));

/** The modules that this version of the application can read: a later one may offer more, and say more of each. */
export const parseReadableModules = (data: unknown) =>
  parseList(data).flatMap((value, index) => {
    try {
      return [answerParser(moduleSchema, missingData, `data[${index}]`)(value)];
    } catch (error) {
      console.error("[modules] Un module du catalogue est illisible.", error);
      return [];
    }
  });

/** The modules of the platform, as everybody may read them. */
export const parsePublicModules = answerParser(
  v.array(publicModuleSchema),
  (path) => `La réponse d’administration des modules est invalide à ${path}.`,
);
