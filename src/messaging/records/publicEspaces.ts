/*
 * Checks the public profile of one workspace or a list of them. A value passes three schemas in
 * turn: a plain object, then a `modules` array, then all the members, and a failure stops it
 * before the next. An empty object is therefore blamed on `modules`, not on `readerAccess`. The
 * last schema drops unknown members of the profile instead of refusing them.
 */
import * as v from "valibot";
import { answerParser, filledText, filledTextOrNull, openObject, plainObject } from "@/core/records/answers";
import { recordId } from "@/core/records/inputs";

export const readerAccesses = ["none", "active", "revoked"] as const;

/** "espaces[2].modules[0].code" is named "module.code". */
const describeFault = (path: string) =>
  `Le champ ${path.replace(/s\[\d+\]/g, "").replace(/^espace\./, "")} du profil public est invalide.`;

/** A workspace's public profile, with the caller's access to it. */
const publicEspaceProfileSchema = v.pipe(
  plainObject,
  v.looseObject({ modules: v.array(v.unknown()) }),
  v.object({
    /** To the workspace's media library. */
    readerAccess: v.picklist(readerAccesses),
    assistantAvailable: v.boolean(),
    espaceId: recordId(),
    verified: v.boolean(),
    nom: filledText,
    sousDomaine: filledText,
    logoUrl: filledTextOrNull,
    coverUrl: filledTextOrNull,
    adresse: filledTextOrNull,
    telephone: filledTextOrNull,
    devise: filledText,
    modules: v.array(openObject({ code: filledText, nom: filledText, maintenance: v.boolean() })),
    /** The person's own catalogue there. */
    catalogueUrl: filledTextOrNull,
  }),
);
export type PublicEspaceProfile = v.InferOutput<typeof publicEspaceProfileSchema>;
export const parsePublicEspaceProfile = answerParser(publicEspaceProfileSchema, describeFault, "espace");
/**
 * The index is cut from the message: `espaces[2].nom` becomes `espace.nom`, then `nom`, so a list
 * and a single profile report a fault in the same words.
 */
export const parsePublicEspaceProfiles = answerParser(v.array(publicEspaceProfileSchema), describeFault, "espaces");
