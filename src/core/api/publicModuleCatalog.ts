import { parsePublicModules } from "@/core/records/publicModules";
import { isPlainObject } from "@/core/values/isPlainObject";
import { apiUrl } from "./transport/apiUrl";

/** The published modules, for visitors: a plain request without a session. */
export const publicModuleCatalogRequest = async (signal: AbortSignal = AbortSignal.timeout(5000)) => {
  const answer = await fetch(apiUrl("/modules"), { credentials: "omit", cache: "no-store", signal });
  if (!answer.ok) throw new Error("publicModuleCatalogUnavailable");
  const body: unknown = await answer.json();
  if (!isPlainObject(body) || body.ok !== true || !("data" in body)) throw new Error("publicModuleCatalogInvalid");
  return parsePublicModules(body.data);
};
