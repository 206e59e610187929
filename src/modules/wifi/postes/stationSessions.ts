import { isCurrentSession, type WifiWindowsSession } from "../records/station";

const longestTimerDelay = 2 ** 31 - 1;

/** The milliseconds until one second after the first current session ends; null without one. */
export const delayUntilFirstEnd = (sessions: readonly WifiWindowsSession[], now: number) => {
  const ends = sessions
    .filter((session) => isCurrentSession(session, now))
    .map(({ expiresAt }) => Date.parse(expiresAt));
  return ends.length > 0 ? Math.min(Math.min(...ends) - now + 1000, longestTimerDelay) : null;
};

/** A value of `stationSessionWords`: an active session past its end has expired. */
export const shownStatus = (session: WifiWindowsSession, now = Date.now()) =>
  session.status === "active" && !isCurrentSession(session, now) ? "expired" : session.status;
