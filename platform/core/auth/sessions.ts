import { randomUUID } from "node:crypto";
import type { JsonObject } from "@/core/records/json";
import { type Utilisateur, utilisateurs } from "../accounts";
import { Refusal } from "../refusal";
import { collection, type Store } from "../store";
import { inDays, inMinutes, isPast, now } from "../time";
import { hashSecret, newSecret } from "./secrets";

export type StoredSession = {
  refreshSessionId: number;
  sessionId: string;
  utilisateurId: number;
  /** The current token, then the earlier ones, until the current one is used. */
  tokenHashes: string[];
  userAgent: string;
  /** The metadata that the device last sent. */
  deviceMetadata: JsonObject | null;
  /** After this time the token is only accepted for a renewal. */
  expiration: string;
  renewableUntil: string;
  dateCreation: string;
  derniereUtilisationAt: string | null;
  revokedAt: string | null;
  revocationReason: string | null;
};
export const sessions = collection<StoredSession>()("sessions", "refreshSessionId");

const renewableDays = 30;
/** The time of last use is stored at most this often, so that a read is rarely a write. */
const lastUseMinutes = 1;
/** So long after a renewal, the earlier tokens are valid in any case, for the requests that left with them. */
const settlingMinutes = 1;
/** They may all renew their session in the same second. */
const mostWindows = 30;
const tokenBytes = 48;

export type SessionRegistry = ReturnType<typeof openSessions>;

export const openSessions = (store: Store, sessionMinutes: number) => {
  const findActive = (token: string | null) => {
    const tokenHash = hashSecret(token ?? "");
    const session = store(sessions).find(({ revokedAt, tokenHashes }) => !revokedAt && tokenHashes.includes(tokenHash));
    const utilisateur = session && store(utilisateurs).get(session.utilisateurId);
    return session && utilisateur?.statut === "active" ? { session, utilisateur } : undefined;
  };

  return {
    create: ({ utilisateurId }: Utilisateur, userAgent: string) => {
      const token = newSecret(tokenBytes);
      const session = store(sessions).add({
        sessionId: randomUUID(),
        utilisateurId,
        userAgent,
        tokenHashes: [hashSecret(token)],
        deviceMetadata: null,
        expiration: inMinutes(sessionMinutes),
        renewableUntil: inDays(renewableDays),
        dateCreation: now(),
        derniereUtilisationAt: null,
        revokedAt: null,
        revocationReason: null,
      });
      return { session, token };
    },
    renew: (token: string | null) => {
      const found = findActive(token);
      if (!found || isPast(found.session.renewableUntil))
        throw new Refusal(401, "sessionExpired", "Votre session est terminée. Connectez-vous à nouveau.");
      const { session, utilisateur } = found;
      const renewedToken = newSecret(tokenBytes);
      // The answer can get lost, and of several windows that ask at once, each can get the last word.
      const usedHash = hashSecret(token ?? "");
      const otherHashes = session.tokenHashes.filter((hash) => hash !== usedHash).slice(0, mostWindows);
      const renewed = store(sessions).change(session.refreshSessionId, {
        tokenHashes: [hashSecret(renewedToken), usedHash, ...otherHashes],
        expiration: inMinutes(sessionMinutes),
        derniereUtilisationAt: now(),
      });
      return { session: renewed, utilisateur, token: renewedToken };
    },
    /** The token's session and user, or a 401 whose code tells the application whether to renew or to sign in. */
    requireUser: (token: string | null) => {
      const found = findActive(token);
      if (!found) throw new Refusal(401, "authenticationRequired", "Connectez-vous pour continuer.");
      if (isPast(found.session.expiration)) throw new Refusal(401, "sessionExpired", "Votre session a expiré.");
      const { refreshSessionId, derniereUtilisationAt, expiration, tokenHashes } = found.session;
      const [current = "", ...earlier] = tokenHashes;
      const isSettled = expiration <= inMinutes(sessionMinutes - settlingMinutes);
      const endsEarlier = earlier.length > 0 && isSettled && current === hashSecret(token ?? "");
      const isRecent = derniereUtilisationAt && derniereUtilisationAt > inMinutes(-lastUseMinutes);
      if (isRecent && !endsEarlier) return found;
      const changes = { derniereUtilisationAt: now(), tokenHashes: endsEarlier ? [current] : tokenHashes };
      return { ...found, session: store(sessions).change(refreshSessionId, changes) };
    },
  };
};
