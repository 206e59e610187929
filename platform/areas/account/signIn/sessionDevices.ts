/*
 * Lists the sessions of the signed-in account and ends one of them on request. Both listings read
 * the same stored rows in reverse and pass them through toEntry; the device listing adds a status,
 * the metadata and the reason for a revocation. A row carries two identifiers: refreshSessionId
 * names the row itself and is what a removal is asked with, while sessionId is what endSessions
 * and the realtime connections are matched on.
 */
import type { Area } from "@platform/core/area";
import { type StoredSession, sessions } from "@platform/core/auth/sessions";
import { endSessions, sendSessionToken } from "@platform/core/auth/signIn";
import { orRefuse } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { isPast } from "@platform/core/time";
import type { RefreshSessionEntry } from "@/core/records/account";
import { parseInput } from "@/core/records/inputs";
import { jsonObject } from "@/core/records/json";
import { parseId } from "@/core/records/parseId";

/** Where a person is signed in, and signing out there. */
export const sessionDevices: Area = ({ get, put, remove }) => {
  get("/auth/sessions", userScope, ({ store, utilisateur: { utilisateurId } }) => ({
    sessions: store(sessions).where({ utilisateurId }).reverse().map(toEntry),
  }));

  get("/auth/session-devices", userScope, ({ store, realtime, session, utilisateur: { utilisateurId } }) => ({
    devices: store(sessions)
      .where({ utilisateurId })
      .reverse()
      .map((device) => {
        // The session that asks counts as active even without a realtime connection, since this
        // request comes from it.
        const activeOnServer = device.sessionId === session.sessionId || realtime.isConnected(device.sessionId);
        const { deviceMetadata, revocationReason } = device;
        return {
          ...toEntry(device),
          activeOnServer,
          status: statusOf(device, activeOnServer),
          deviceMetadata,
          revocationReason,
        };
      }),
  }));

  put("/auth/session-devices/current/metadata", userScope, ({ store, session, body }) => {
    // The row is taken from the session itself, so a caller can describe no device but its own.
    store(sessions).change(session.refreshSessionId, { deviceMetadata: parseInput(jsonObject, body) });
  });

  remove("/auth/sessions/:id", userScope, (context) => {
    const { store, session, utilisateur, params } = context;
    const { utilisateurId } = utilisateur;
    // Searching by owner as well as by id gives another account's session the same refusal as a
    // missing one.
    const { sessionId } = orRefuse(
      store(sessions).find({ refreshSessionId: parseId(params.id) ?? 0, utilisateurId }),
      "Cet appareil n’est plus connecté.",
    );
    endSessions(context, { sessionId }, "Appareil déconnecté");
    // A person may end the very session they are using, and its token then has to go too.
    if (sessionId === session.sessionId) sendSessionToken(context, "");
    return { revoked: true };
  });
};

const toEntry = (session: StoredSession): RefreshSessionEntry => {
  const { refreshSessionId, sessionId, userAgent, renewableUntil, dateCreation, derniereUtilisationAt, revokedAt } =
    session;
  return {
    refreshSessionId: String(refreshSessionId),
    sessionId,
    userAgent,
    expiration: renewableUntil,
    dateCreation,
    derniereUtilisationAt,
    revokedAt,
  };
};

/**
 * The order decides: a revoked session whose deadline has also passed reads "revoked", and a live
 * connection counts only when neither applies.
 */
const statusOf = ({ revokedAt, renewableUntil }: StoredSession, activeOnServer: boolean) => {
  if (revokedAt) return "revoked";
  if (isPast(renewableUntil)) return "expired";
  return activeOnServer ? "active" : "authorized";
};
