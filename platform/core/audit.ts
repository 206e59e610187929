import type { AuditEntry } from "@/core/records/espace";
import type { StoredEspace, Utilisateur } from "./accounts";
import type { RouteContext } from "./area";
import { collection } from "./store";
import { now } from "./time";

/** What happened, without the person who did it: their name and picture are looked up when somebody reads it. */
export type StoredAuditEntry = Omit<AuditEntry, `actor${string}`>;
export const auditEntries = collection<StoredAuditEntry>()("auditEntries", "espaceAuditEntryId");

type Operation = Pick<AuditEntry, "action" | "entityType"> & {
  entityId: string | number;
} & Partial<Pick<AuditEntry, "codeModule" | "oldValues" | "newValues" | "metadata">>;

type Author = {
  espace: Pick<StoredEspace, "espaceId">;
  /** Null for what the platform itself decides. */
  utilisateur: Pick<Utilisateur, "utilisateurId"> | null;
};

/** Writes an operation into the workspace's history. */
export const recordAudit = (
  { store, request, espace, utilisateur }: Pick<RouteContext, "store" | "request"> & Author,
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
    utilisateurId: utilisateur?.utilisateurId ?? null,
    requestId: request.id,
    ipAddress: utilisateur && request.ip,
    userAgent: (utilisateur && request.headers["user-agent"]) ?? null,
    dateCreation: now(),
  });
