/*
 * Loads the bootstrap of one workspace and checks that it belongs to that workspace and to an
 * active member before anyone uses it.
 */
import { espaceClient } from "../api/espaceClient";
import { read } from "../api/requestInits";
import { parseEspaceBootstrap } from "../records/espace";
import { EspaceMembershipError } from "./chooseEspace";

/**
 * Both ids are in the key, so two people or two workspaces never share a cached bootstrap.
 */
export const espaceBootstrapQueryKey = (utilisateurId: number, espaceId: number) =>
  ["utilisateur", utilisateurId, "espace", espaceId, "bootstrap"] as const;

/** All that the application needs to open a workspace. */
export const loadEspaceBootstrap = async (espaceId: number) => {
  const bootstrap = parseEspaceBootstrap(await espaceClient(espaceId).request("/espaces/bootstrap", read));
  const { espace, membre } = bootstrap.contexte;
  if (espace.espaceId !== espaceId) throw new Error("Le contexte espace ne correspond pas à x-espace-id.");
  // The error class matters: `createEspaceSelection` closes the workspace on a membership error,
  // while the plain error above leaves an open one as it is.
  if (membre.status !== "active") throw new EspaceMembershipError("L’adhésion à l’espace active doit être active.");
  return bootstrap;
};
