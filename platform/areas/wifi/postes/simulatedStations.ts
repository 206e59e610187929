import { randomUUID } from "node:crypto";
import type { AreaTools } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { type Own, ownedBy } from "@platform/core/own";
import type { WifiStationAction } from "@/modules/wifi/records/station";
import { type StoredStation, type StoredStationSession, wifiStationSessions } from "../collections";
import { announce, type WifiContext } from "../wifiContext";
import { findCurrentSession } from "./stations";

// Simulated: the service of the Windows stations, which answers after a second. No real computer is reached.

const answerMs = 1000;

/** The station has unlocked, or locked, as it was asked. */
export const confirmSession = (own: Own, { sessionId, status }: StoredStationSession) => {
  if (own(wifiStationSessions).require(sessionId).status !== status) return;
  own(wifiStationSessions).change(sessionId, { status: status === "pending" ? "active" : "revoked" });
};

export const simulateStations = ({ onStart, onClose }: Pick<AreaTools, "onStart" | "onClose">) => {
  const after = createDelays(onClose);

  // The answers that a restart cut off.
  onStart(({ store }) => {
    for (const session of store.acrossEspaces(wifiStationSessions).all())
      if (session.status === "pending" || session.status === "revoking")
        confirmSession(ownedBy(store, session.espaceId), session);
  });

  return {
    /** Asks the station of a `pending` session to unlock, or that of a `revoking` one to lock. */
    sendSession: (context: WifiContext, session: StoredStationSession) =>
      after(context, answerMs, () => {
        confirmSession(context.own, session);
        announce(context, "wifi:station:sessionChanged", { siteId: session.siteId });
      }),

    /** While a customer is at the station, it refuses whatever would restart Windows or its service. */
    sendCommand: (context: WifiContext, station: StoredStation, action: WifiStationAction) => {
      const commandId = randomUUID();
      after(context, answerMs, () => {
        const applied = action === "children.enable" || !findCurrentSession(context.own, station);
        announce(context, "wifi:station:result", { commandId, applied });
      });
      return { commandId };
    },
  };
};
