import { requestJson } from "./apiClient";

/** Requests of the signed-in user, outside any workspace. */
export const utilisateurClient = Object.freeze({
  request: (path: string, init: RequestInit) => requestJson(path, "include", init),
});
