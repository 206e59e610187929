import { randomUUID } from "node:crypto";
import type { JsonObject } from "@/core/records/checks";
import { type Utilisateur, utilisateurs } from "./accounts";
import { Refusal } from "./refusal";
import { hashSecret, newSecret } from "./secrets";
import { collection, type Store } from "./store";
import { inDays, inMinutes, isPast, now } from "./time";

export type StoredSession = {
  refreshSessionId: number;
  sessionId: string;
  utilisateurId: number;
  /** The token in force first; the one before it still serves the requests that were under way at the renewal. */
  tokenHashes: string[];
  userAgent: string;
  /** What the device last told of itself. */
  deviceMetadata: JsonObject | null;
  /** Until then the token opens everything; after it, only a renewal. */
  expiration: string;
  renewableUntil: string;
  dateCreation: string;
  derniereUtilisationAt: string | null;
  revokedAt: string | null;
  revocationReason: string | null;
};
export const sessions = collection<StoredSession>()("sessions", "refreshSessionId");

const renewableDays = 30;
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
      const renewed = store(sessions).change(session.refreshSessionId, {
        tokenHashes: [hashSecret(renewedToken), ...session.tokenHashes.slice(0, 1)],
        expiration: inMinutes(sessionMinutes),
        derniereUtilisationAt: now(),
      });
      return { session: renewed, utilisateur, token: renewedToken };
    },
    /** The person behind a token, or the refusal that tells the application whether to renew or to sign in. */
    requireUser: (token: string | null) => {
      const found = findActive(token);
      if (!found) throw new Refusal(401, "authenticationRequired", "Connectez-vous pour continuer.");
      if (isPast(found.session.expiration)) throw new Refusal(401, "sessionExpired", "Votre session a expiré.");
      return found;
    },
  };
};
