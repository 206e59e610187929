/*
 * Serves the station pages of a wifi site: which plans are sold on its stations and for how long,
 * and the stations themselves with their sessions and commands. Handlers resolve the site or the
 * station before anything else, so a row is reached only through the site named in the path. Those
 * that write then change rows through the helpers of stations.ts, hand the result to the simulated
 * station service where the station has to act, and announce the change. A session therefore goes
 * out as pending when opened and as revoking when stopped, and the service takes it from there.
 */
import type { Area } from "@platform/core/area";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { isPast } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import {
  type WifiStation,
  type WifiStationTariff,
  type WifiWindowsSession,
  wifiStationCommandSchema,
  wifiStationTariffInputSchema,
  wifiWindowsSessionInputSchema,
} from "@/modules/wifi/records/station";
import {
  type StoredStationSession,
  wifiPlans,
  wifiStationSessions,
  wifiStations,
  wifiStationTariffs,
} from "../collections";
import { requirePlan, toPlan } from "../forfaits/plans";
import { mayCreate, mayDelete, mayManage, mayRead } from "../scopes";
import { announce, requireSite, sitePath } from "../wifiContext";
import { simulateStations } from "./simulatedStations";
import { assignTariff, checkConnected, findCurrentSession, openSession, requireStation } from "./stations";

const stationPath = `${sitePath}/stations/:stationId`;

export const stationTariffRoutes: Area = ({ get, post, remove }) => {
  get(`${sitePath}/station-tariffs`, mayRead, ({ own, params }) => {
    const { siteId } = requireSite(own, params.siteId);
    return own(wifiPlans)
      .all()
      .map((stored): WifiStationTariff => {
        const { planId, name, price, currency } = toPlan(own, stored);
        const plan = { planId, name, price, currency };
        // assignTariff keeps one row per site and plan, so find meets the one there is. A plan
        // without a tariff is still listed, unassigned and with a null duration. An active plan
        // with a tariff of 1800 seconds reads assigned with 1800; taken off sale, it reads
        // unassigned with null while its tariff row stays untouched.
        const tariff = own(wifiStationTariffs).find({ siteId, planId });
        // A plan that is taken off sale comes back with its duration.
        return tariff && stored.active
          ? { ...plan, assigned: true, durationSeconds: tariff.durationSeconds }
          : { ...plan, assigned: false, durationSeconds: null };
      });
  });

  post(`${sitePath}/station-tariffs`, mayManage, (context) => {
    const { own, params, body } = context;
    const { siteId } = requireSite(own, params.siteId);
    assignTariff(own, siteId, parseInput(wifiStationTariffInputSchema, body));
    announce(context, "wifi:station:tariffsChanged", { siteId });
  });

  remove(`${sitePath}/station-tariffs/:planId`, mayManage, (context) => {
    const { own, params } = context;
    const { siteId } = requireSite(own, params.siteId);
    const { planId } = requirePlan(own, params.planId);
    // Only the tariff goes. Sessions already opened carry their own copy of the duration, so
    // removing it does not shorten them.
    const tariff = orRefuse(own(wifiStationTariffs).find({ siteId, planId }), "Ce tarif n’est pas associé à ce site.");
    own(wifiStationTariffs).remove(tariff.tariffId);
    announce(context, "wifi:station:tariffsChanged", { siteId });
  });
};

export const stationRoutes: Area = ({ get, post, remove, onStart, onClose }) => {
  // Built once for the area, so that the routes below share one service, tied to the area's start
  // and close hooks.
  const service = simulateStations({ onStart, onClose });

  get(`${sitePath}/stations`, mayRead, ({ own, params }) =>
    own(wifiStations)
      .where({ siteId: requireSite(own, params.siteId).siteId })
      .map(({ stationId, label, connected, createdAt }): WifiStation => ({ stationId, label, connected, createdAt })),
  );

  // Reversing the stored order puts the session added last at the top. Expiry is worked out for
  // each answer by toWindowsSession and is not written back.
  get(`${sitePath}/windows-sessions`, mayRead, ({ own, params }) =>
    own(wifiStationSessions)
      .where({ siteId: requireSite(own, params.siteId).siteId })
      .map(toWindowsSession)
      .reverse(),
  );

  post(`${stationPath}/sessions`, mayCreate, (context) => {
    const { own, params, body } = context;
    const station = requireStation(own, params);
    // openSession throws before it adds a row when the station is disconnected or busy, or when
    // the plan is not sold there. The service is thus handed only a session that was really
    // opened.
    const session = openSession(own, station, parseInput(wifiWindowsSessionInputSchema, body).planId);
    service.sendSession(context, session);
    announce(context, "wifi:station:sessionChanged", { siteId: station.siteId });
    return toWindowsSession(session);
  });

  post(`${stationPath}/sessions/stop`, mayManage, (context) => {
    const { own, params } = context;
    const station = requireStation(own, params);
    // Checked before the session is looked up: a stop has to reach the station, so a disconnected
    // one is refused even if a session is running on it.
    checkConnected(station);
    const session = findCurrentSession(own, station);
    if (!session) throw new Refusal(409, "invalidState", "Aucune session n’est en cours sur ce poste.");
    // Stopping is a request, not the end: the row only moves to revoking here. The service gets
    // the row that change returns, which carries the new status, rather than the one read above.
    service.sendSession(context, own(wifiStationSessions).change(session.sessionId, { status: "revoking" }));
    announce(context, "wifi:station:sessionChanged", { siteId: station.siteId });
  });

  post(`${stationPath}/configure`, mayManage, (context) => {
    const station = requireStation(context.own, context.params);
    const { action } = parseInput(wifiStationCommandSchema, context.body);
    checkConnected(station);
    return service.sendCommand(context, station, action);
  });

  remove(stationPath, mayDelete, (context) => {
    const { own, params } = context;
    const station = requireStation(own, params);
    const { siteId } = station;
    // Only a session that is still current is touched; past ones keep their status and stay in the
    // collection after the station is gone.
    const session = findCurrentSession(own, station);
    if (session) {
      // Set straight to revoked, without the revoking step and the connection check of a normal
      // stop, because the station row is removed just below. This also lets a disconnected station
      // be deleted.
      own(wifiStationSessions).change(session.sessionId, { status: "revoked" });
      announce(context, "wifi:station:sessionChanged", { siteId });
    }
    // Removal goes by the row's id. The stationId of the path is a different field, which
    // requireStation matches together with the site.
    own(wifiStations).remove(station.id);
    announce(context, "wifi:station:changed", { siteId });
  });
};

/** A session expires by the clock. */
const toWindowsSession = ({ espaceId, siteId, ...session }: StoredStationSession): WifiWindowsSession =>
  session.status === "active" && isPast(session.expiresAt) ? { ...session, status: "expired" } : session;
