import type { AuditEntry } from "@/core/records/espace";
import type { StoredEspace, Utilisateur } from "./accounts";
import type { RouteContext } from "./area";
import { ownedBy } from "./own";
import { collection } from "./store";
import { now } from "./time";

/** The actor's name and picture are looked up when the entry is read. */
export type StoredAuditEntry = Omit<AuditEntry, `actor${string}`>;
export const auditEntries = collection<StoredAuditEntry>()("auditEntries", "espaceAuditEntryId");

type Operation = Pick<AuditEntry, "action" | "entityType"> & {
  entityId: string | number;
} & Partial<Pick<AuditEntry, "codeModule" | "oldValues" | "newValues" | "metadata">>;

type Author = {
  espace: Pick<StoredEspace, "espaceId">;
  /** Null for an action of the platform's staff. */
  utilisateur: Pick<Utilisateur, "utilisateurId"> | null;
};

/** Adds an entry to the workspace's audit log. */
export const recordAudit = (
  { store, request, espace, utilisateur }: Pick<RouteContext, "store" | "request"> & Author,
  { entityId, ...operation }: Operation,
) =>
  ownedBy(
    store,
    espace.espaceId,
  )(auditEntries).add({
    codeModule: null,
    oldValues: null,
    newValues: null,
    metadata: {},
    ...operation,
    entityId: String(entityId),
    utilisateurId: utilisateur?.utilisateurId ?? null,
    requestId: request.id,
    ipAddress: utilisateur && request.ip,
    userAgent: (utilisateur && request.headers["user-agent"]) ?? null,
    dateCreation: now(),
  });
