/*
 * Derives a session's state from its stored start, end and rates, so nothing has to be updated
 * while it runs. Moments are compared as text, which is only right while all of them are ISO
 * strings in UTC of the same form.
 */
import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { WifiSession } from "@/modules/wifi/records/session";
import { type StoredSession, wifiSessions } from "../collections";

/**
 * Whole seconds, and 0 when `to` comes before `from`.
 */
export const secondsBetween = (from: string, to: string) =>
  Math.max(0, Math.floor((Date.parse(to) - Date.parse(from)) / 1000));

export const secondsAfter = (moment: string, seconds: number) =>
  new Date(Date.parse(moment) + seconds * 1000).toISOString();

/** Oldest first. */
export const openSessions = (own: Own, match: Partial<StoredSession> = {}, at = now()) =>
  own(wifiSessions)
    .where(match)
    .filter(({ endsAt }) => endsAt > at);

/** A session as it stands at a moment. */
export const toSession = (session: StoredSession, at = now()) => {
  const { sessionId, clientHostname, clientMac, clientIp, startedAt, endsAt } = session;
  // An open session is measured up to `at`, a closed one up to its end. At 72 bits a second, 600
  // seconds give 5400 bytes.
  const isOpen = endsAt > at;
  const sessionSeconds = secondsBetween(startedAt, isOpen ? at : endsAt);
  return {
    sessionId,
    clientHostname,
    clientMac,
    clientIp,
    startedAt,
    sessionSeconds,
    inputBytes: Math.floor((sessionSeconds * session.uploadBps) / 8),
    outputBytes: Math.floor((sessionSeconds * session.downloadBps) / 8),
    status: isOpen ? "active" : session.endStatus,
  } satisfies WifiSession;
};

/**
 * An end equal to `at` already counts as closed, since the comparisons are strict.
 */
export const endSession = (own: Own, { sessionId }: StoredSession, at = now()) =>
  own(wifiSessions).change(sessionId, { endsAt: at, endStatus: "disconnected" });
