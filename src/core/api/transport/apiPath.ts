import { isPathUnder } from "@/core/navigation/appPaths";
import { type ModuleKey, moduleKeys } from "@/core/records/moduleKeys";
import { apiBaseUrl, apiUrl } from "./apiUrl";

/** Routes that start with a module's key and yet belong to the user, outside any workspace. */
const userRoutes = [
  "/messages/service-client",
  "/mediatheques/client",
  "/mediatheques/public-espaces",
  "/mediatheques/messenger/associate",
];

const withoutQuery = (path: string) => path.replace(/\?.*$/s, "");

export const checkApiPath = (path: string) => {
  if (!path.startsWith("/")) throw new Error("Le chemin API doit commencer par /.");
  if (path.startsWith("//")) throw new Error("Le chemin API ne peut pas être une URL absolue.");
};

export const refuseModuleRoute = (path: string) => {
  const route = withoutQuery(path).replace(/^\/api\//, "/");
  const isModuleRoute = moduleKeys.some((key) => isPathUnder(route, `/${key}`));
  if (isModuleRoute && !userRoutes.some((userRoute) => isPathUnder(route, userRoute)))
    throw new Error(`La route module ${path} doit être appelée exclusivement via espaceClient.`);
};

/** The module whose server answers the path: only "/api/<module>" and what lies below say something about it. */
export const moduleOfApiPath = (path: string): ModuleKey | undefined =>
  moduleKeys.find((key) => isPathUnder(withoutQuery(path), `/api/${key}`));

/** The API path of a path or of an absolute address, which must be the API's own. */
export const toApiPath = (target: string | URL) => {
  const isPath = typeof target === "string" && target.startsWith("/");
  const url = new URL(isPath ? apiUrl(target) : target);
  const base = new URL(apiBaseUrl());
  const basePath = base.pathname === "/" ? "" : base.pathname;
  if (url.origin !== base.origin) throw new Error("Une requête authentifiée ne peut cibler qu’une URL de l’API.");
  if (url.hash) throw new Error("Une requête API ne peut pas contenir de fragment URL.");
  if (!url.pathname.startsWith(`${basePath}/`)) throw new Error("L’URL ne cible pas le chemin de base de l’API.");
  return url.pathname.slice(basePath.length) + url.search;
};
