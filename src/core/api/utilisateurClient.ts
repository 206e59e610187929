import { requestJson } from "./apiClient";
import type { ApiRequestInit } from "./requestInits";

/** Requests of the signed-in user, outside any workspace. */
export const utilisateurClient = Object.freeze({
  request: (path: string, init: ApiRequestInit) => requestJson(path, "include", init),
});
