import { activeEspaceRequest } from "./activeEspace";
import { type ApiRequestInit, withJsonType } from "./requestInits";

/** The request function of a module’s client. Answers aren’t checked here: each caller checks what it relies on. */
export const moduleRequest =
  (module: string) =>
  <Data = unknown>(path: string, init: ApiRequestInit) =>
    activeEspaceRequest(`/api/${module}${path}`, withJsonType(init)) as Promise<Data>;
