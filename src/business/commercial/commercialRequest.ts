import { getActiveEspaceId } from "@/core/api/activeEspace";
import { requestEspaceJson } from "@/core/api/apiClient";
import { withQuery } from "@/core/api/withQuery";
import type { AuditQuery } from "./records/audit";
import type { CommercialModule } from "./records/workflow";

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
  return withQuery("", { search, entityType, entityId, limit: limit || null, offset: offset || null });
};
