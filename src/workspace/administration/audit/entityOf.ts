import type { AuditEntry } from "@/core/records/espace";

/** What an operation was about. */
export const entityOf = ({ entityType, entityId }: Pick<AuditEntry, "entityType" | "entityId">) =>
  `${entityType} n°${entityId}`;
