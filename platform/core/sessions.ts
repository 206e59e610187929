import { createHash, randomBytes, randomUUID } from "node:crypto";
import { type Utilisateur, utilisateurs } from "./accounts";
import { Refusal } from "./refusal";
import { collection, type Store } from "./store";

export type StoredSession = {
  refreshSessionId: number;
  sessionId: string;
  utilisateurId: number;
  /** The token in force first; the one before it still serves the requests that were under way at the renewal. */
  tokenHashes: string[];
  deviceId: string | null;
  userAgent: string;
  /** Until then the token opens everything; after it, only a renewal. */
  expiration: string;
  dateCreation: string;
  derniereUtilisationAt: string | null;
  revokedAt: string | null;
};
export const sessions = collection<StoredSession>()("sessions", "refreshSessionId");

const renewableDays = 30;

const hashToken = (token: string) => createHash("sha256").update(token).digest("hex");
const newToken = () => randomBytes(48).toString("base64url");

export type SessionRegistry = ReturnType<typeof openSessions>;

export const openSessions = (store: Store, sessionMinutes: number) => {
  const nextExpiration = () => new Date(Date.now() + sessionMinutes * 60_000).toISOString();

  const find = (token: string | null) => {
    if (!token) return undefined;
    const hash = hashToken(token);
    return store(sessions).find((session) => session.revokedAt === null && session.tokenHashes.includes(hash));
  };

  return {
    find,
    create: (utilisateur: Utilisateur, device: { deviceId: string | null; userAgent: string }) => {
      const token = newToken();
      const session = store(sessions).add({
        ...device,
        sessionId: randomUUID(),
        utilisateurId: utilisateur.utilisateurId,
        tokenHashes: [hashToken(token)],
        expiration: nextExpiration(),
        dateCreation: new Date().toISOString(),
        derniereUtilisationAt: null,
        revokedAt: null,
      });
      return { session, token };
    },
    renew: (token: string | null) => {
      const session = find(token);
      const isOver = !session || Date.parse(session.dateCreation) < Date.now() - renewableDays * 86_400_000;
      if (isOver) throw new Refusal(401, "sessionExpired", "Votre session est terminée. Connectez-vous à nouveau.");
      const renewedToken = newToken();
      const renewed = store(sessions).change(session.refreshSessionId, {
        tokenHashes: [hashToken(renewedToken), ...session.tokenHashes.slice(0, 1)],
        expiration: nextExpiration(),
        derniereUtilisationAt: new Date().toISOString(),
      });
      return { session: renewed, token: renewedToken };
    },
    revoke: (session: StoredSession) =>
      store(sessions).change(session.refreshSessionId, { revokedAt: new Date().toISOString() }),
    /** The person behind a token, or the refusal that tells the application whether to renew or to sign in. */
    requireUser: (token: string | null) => {
      const session = find(token);
      const utilisateur = session && store(utilisateurs).get(session.utilisateurId);
      if (!session || utilisateur?.statut !== "active")
        throw new Refusal(401, "authenticationRequired", "Connectez-vous pour continuer.");
      if (Date.parse(session.expiration) <= Date.now())
        throw new Refusal(401, "sessionExpired", "Votre session a expiré.");
      return { session, utilisateur };
    },
  };
};
