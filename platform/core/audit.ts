import type { AuditEntry } from "@/core/records/espace";
import type { RouteContext } from "./area";
import type { EspaceCaller } from "./scopes";
import { collection } from "./store";
import { now } from "./time";

/** What happened, without the person who did it: their name and picture are looked up when somebody reads it. */
export type StoredAuditEntry = Omit<AuditEntry, `actor${string}`>;
export const auditEntries = collection<StoredAuditEntry>()("auditEntries", "espaceAuditEntryId");

type Operation = Pick<AuditEntry, "action" | "entityType"> & {
  entityId: string | number;
} & Partial<Pick<AuditEntry, "codeModule" | "oldValues" | "newValues" | "metadata">>;

/** Writes an operation of a member into the workspace's history. */
export const recordAudit = (
  { store, espace, utilisateur, request }: RouteContext & EspaceCaller,
  { entityId, ...operation }: Operation,
) =>
  store(auditEntries).add({
    codeModule: null,
    oldValues: null,
    newValues: null,
    metadata: {},
    ...operation,
    entityId: String(entityId),
    espaceId: espace.espaceId,
    utilisateurId: utilisateur.utilisateurId,
    requestId: request.id,
    ipAddress: request.ip,
    userAgent: request.headers["user-agent"] ?? null,
    dateCreation: now(),
  });
