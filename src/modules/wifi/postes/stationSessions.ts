import { isCurrentSession, type WifiWindowsSession } from "../records/station";

const longestTimerDelay = 2 ** 31 - 1;

/** The milliseconds until one second after the first current session ends; null without one. */
export const delayUntilFirstEnd = (sessions: readonly WifiWindowsSession[], now: number) => {
  const ends = sessions
    .filter((session) => isCurrentSession(session, now))
    .map(({ expiresAt }) => Date.parse(expiresAt));
  return ends.length > 0 ? Math.min(Math.min(...ends) - now + 1000, longestTimerDelay) : null;
};

const states = {
  pending: { label: "En attente du poste", tone: "warning" },
  active: { label: "En cours", tone: "good" },
  revoking: { label: "Verrouillage en cours", tone: "warning" },
  revoked: { label: "Terminée", tone: "neutral" },
  failed: { label: "Échec du déverrouillage", tone: "bad" },
  expired: { label: "Expirée", tone: "neutral" },
} as const;

export const sessionState = (session: WifiWindowsSession, now = Date.now()) =>
  session.status === "active" && !isCurrentSession(session, now)
    ? states.expired
    : (states[session.status] ?? states.expired);
