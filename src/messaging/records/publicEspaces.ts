import {
  field,
  listOf,
  oneOf,
  readBoolean,
  readMembers,
  readNonEmptyString,
  readPositiveInteger,
  requireApiObject,
  requireArray,
} from "@/core/records/checks";
import { contractReader, readNullableText } from "./contract";

export const readerAccesses = ["none", "active", "revoked"] as const;

const publicProfileReader = contractReader(
  (path) => `Le champ ${path.replace(/^espace\./, "")} du profil public est invalide.`,
);

const readPublicEspaceModule = (value: unknown) =>
  readMembers(value, "module", { code: readNonEmptyString, nom: readNonEmptyString, maintenance: readBoolean });

/** A workspace's public profile, with the caller's access to it. */
const readPublicEspaceProfile = (value: unknown) => {
  requireArray(requireApiObject(value, "espace").modules, "espace.modules");
  return readMembers(value, "espace", {
    /** To the workspace's media library. */
    readerAccess: oneOf(readerAccesses),
    assistantAvailable: readBoolean,
    espaceId: readPositiveInteger,
    verified: readBoolean,
    nom: readNonEmptyString,
    sousDomaine: readNonEmptyString,
    logoUrl: readNullableText,
    coverUrl: readNullableText,
    adresse: readNullableText,
    telephone: readNullableText,
    devise: readNonEmptyString,
    modules: field(listOf(readPublicEspaceModule)),
    /** The person's own catalogue there. */
    catalogueUrl: readNullableText,
  });
};
export type PublicEspaceProfile = ReturnType<typeof readPublicEspaceProfile>;
export const parsePublicEspaceProfile = publicProfileReader(readPublicEspaceProfile);
export const parsePublicEspaceProfiles = publicProfileReader(listOf(readPublicEspaceProfile), "espaces");
