import type { JsonValue } from "@/core/records/checks";

/** A stored value as people can read it; the dash stands for what has no written form. */
export const formatAuditValue = (value: JsonValue | undefined) =>
  typeof value === "string" ? value : (JSON.stringify(value, null, 2) ?? "—");
