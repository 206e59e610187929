import { activeEspaceRequest, getActiveEspaceId } from "@/core/api/activeEspace";
import { requestEspaceJson } from "@/core/api/apiClient";
import { withJsonType } from "@/core/api/requestInits";
import type { AuditQuery } from "./records/audit";
import type { CommercialModule } from "./records/workflow";

/** The request function of a module. Answers aren’t checked here: each caller checks what it relies on. */
export const commercialRequest =
  (module: CommercialModule) =>
  <Data = unknown>(path: string, init: RequestInit) =>
    activeEspaceRequest(`/api/${module}${path}`, withJsonType(init)) as Promise<Data>;

/**
 * For the automatic saves, which name their workspace: they may leave after the person has moved to another. A failure
 * doesn't cover the page.
 */
export const autosaveRequest =
  (module: CommercialModule) =>
  <Data>(path: string, init: RequestInit, espaceId = getActiveEspaceId()) =>
    requestEspaceJson(`/api/${module}${path}`, espaceId ?? 0, { ...init, keepsPageShown: true }) as Promise<Data>;

export const listQuery = (search: string, partnerId?: number) =>
  `?${new URLSearchParams({ search, ...(partnerId && { partnerId: String(partnerId) }) })}`;

export const auditQuery = (query: AuditQuery | string) => {
  if (typeof query === "string") return query && `?search=${encodeURIComponent(query)}`;
  const { search, entityType, entityId, limit, offset } = query;
  const parameters = new URLSearchParams({
    ...(search && { search }),
    ...(entityType && { entityType }),
    ...(typeof entityId === "number" && { entityId: String(entityId) }),
    ...(limit && { limit: String(limit) }),
    ...(offset && { offset: String(offset) }),
  }).toString();
  return parameters && `?${parameters}`;
};
