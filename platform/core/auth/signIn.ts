import type { AccountSession, LoginResult } from "@/core/records/account";
import type { Utilisateur } from "../accounts";
import type { RouteContext } from "../area";
import { Refusal } from "../refusal";
import { now } from "../time";
import { type StoredSession, sessions } from "./sessions";
import { ticketsOf } from "./tickets";

/** The application stores the token of this header; an empty one clears it. */
export const sendSessionToken = ({ store, reply }: RouteContext, token: string) =>
  store.afterCommit(() => reply.header("x-brevantil-session", token));

export const toAccountSession = (
  { sessionId, expiration }: StoredSession,
  { utilisateurId, email, accountType, statut, photo, systemRoles }: Utilisateur,
): AccountSession => ({ sessionId, utilisateurId, email, accountType, statut, photo, expiration, systemRoles });

export const startSession = (context: RouteContext, utilisateur: Utilisateur) => {
  const userAgent = context.request.headers["user-agent"] || "Appareil inconnu";
  const { session, token } = context.sessions.create(utilisateur, userAgent);
  sendSessionToken(context, token);
  return toAccountSession(session, utilisateur);
};

/** Ends the sessions that match, and disconnects their sockets. */
export const endSessions = (
  { store, realtime, reply }: RouteContext,
  which: Partial<StoredSession>,
  revocationReason: string,
) => {
  for (const { refreshSessionId, sessionId } of store(sessions).where({ ...which, revokedAt: null })) {
    store(sessions).change(refreshSessionId, { revokedAt: now(), revocationReason });
    // The caller's own socket can be among them: send the answer first.
    store.afterCommit(() => reply.raw.once("close", () => realtime.disconnect(sessionId)));
  }
};

type TwoFactorChallenge = { account: Pick<Utilisateur, "utilisateurId" | "passwordHash">; attempts: number };

/** Sign-ins that passed the first factor and wait for the TOTP code, as long as the account keeps its password. */
export const twoFactorChallenges = ticketsOf<TwoFactorChallenge>("twoFactorChallenge", 10);

/** The last step of every sign-in: a session, or a two-factor challenge. */
export const signInAs = (context: RouteContext, utilisateur: Utilisateur): LoginResult => {
  if (utilisateur.statut !== "active")
    throw new Refusal(403, "accountSuspended", "Ce compte est suspendu. Contactez le service client.");
  if (!utilisateur.twoFactorEnabledAt)
    return { requiresTwoFactor: false, authentication: { session: startSession(context, utilisateur) } };
  const { utilisateurId, passwordHash } = utilisateur;
  const { key, expiration } = twoFactorChallenges.open(context.store, {
    account: { utilisateurId, passwordHash },
    attempts: 0,
  });
  return { requiresTwoFactor: true, challenge: { challengeId: key, method: "totp", methods: ["totp"], expiration } };
};
