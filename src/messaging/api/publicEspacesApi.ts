/*
 * Searches the directory of public workspaces, reads one profile and asks for an association with
 * it, as the signed-in user. The two reads are parsed.
 */
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { parsePublicEspaceProfile, parsePublicEspaceProfiles } from "../records/publicEspaces";

const directory = "/api/mediatheques/public-espaces";

/** The directory of public workspaces, and access to their media libraries. */
export const publicEspacesApi = Object.freeze({
  search: (q: string) =>
    utilisateurClient.request(`${directory}?q=${encodeURIComponent(q)}`, read).then(parsePublicEspaceProfiles),
  profile: (espaceId: number) =>
    utilisateurClient.request(`${directory}/${espaceId}`, read).then(parsePublicEspaceProfile),
  // No parser here: callers get the request's own result and shouldn't rely on its shape.
  associate: (espaceId: number) => utilisateurClient.request(`${directory}/${espaceId}/associate`, create()),
});
