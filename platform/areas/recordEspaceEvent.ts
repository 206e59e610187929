import type { RouteContext } from "../core/area";
import { auditEntries, type StoredAuditEntry } from "../core/audit";
import { now } from "../core/time";

type EspaceEvent = Pick<
  StoredAuditEntry,
  "espaceId" | "utilisateurId" | "action" | "entityType" | "entityId" | "newValues"
>;

/** Writes into a workspace's history what was done to it from outside: by the platform, or by somebody who joins. */
export const recordEspaceEvent = ({ store, request }: Pick<RouteContext, "store" | "request">, event: EspaceEvent) => {
  const device =
    event.utilisateurId === null
      ? { ipAddress: null, userAgent: null }
      : { ipAddress: request.ip, userAgent: request.headers["user-agent"] ?? null };
  store(auditEntries).add({
    ...event,
    ...device,
    codeModule: null,
    oldValues: null,
    metadata: {},
    requestId: request.id,
    dateCreation: now(),
  });
};
