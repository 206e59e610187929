import type { RefreshSessionEntry } from "@/core/records/account";

export type SessionEntryState = "active" | "expired" | "revoked";

export const sessionEntryState = ({
  revokedAt,
  expiration,
}: Pick<RefreshSessionEntry, "revokedAt" | "expiration">): SessionEntryState => {
  if (revokedAt !== null) return "revoked";
  const end = Date.parse(expiration);
  if (Number.isNaN(end)) throw new Error("La date d’expiration d’une session est invalide.");
  return end > Date.now() ? "active" : "expired";
};
