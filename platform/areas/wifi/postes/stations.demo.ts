/*
 * Fills the demo site with stations, tariffs and a short history of sessions. It goes through the
 * same assignTariff and openSession as the routes, so their checks apply here too and the order of
 * the steps matters: tariffs, then stations, then sessions, each confirmed as soon as it is
 * opened.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import { type StoredStation, wifiStations } from "../collections";
import { wifiDemo } from "../sites/sites.demo";
import { confirmSession } from "./simulatedStations";
import { assignTariff, openSession } from "./stations";

/** Poste 1 is in use, Poste 2 and Poste 3 are free, Poste 4 is switched off. */
export const wifiStationsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const siteId = wifiDemo.sites.cafe;
  const { poste, heure } = wifiDemo.plans;
  // openSession refuses a plan that has no tariff on the site, so both durations are set before
  // any session.
  assignTariff(own, siteId, { planId: poste, durationSeconds: 30 * 60 });
  assignTariff(own, siteId, { planId: heure, durationSeconds: 60 * 60 });

  // The first station dates from 29 days ago and the fourth from 26, well before the earliest
  // session.
  const register = (number: number, connected = true) =>
    own(wifiStations).add({
      siteId,
      stationId: `CAFE-PC-0${number}`,
      label: `Poste ${number}`,
      connected,
      createdAt: daysAgo(30 - number),
    });
  const [first, second, third] = [register(1), register(2), register(3), register(4, false)];

  // Sessions on one station must not overlap, or openSession would refuse the later one. The
  // second station's 30 minutes that began 110 minutes ago ended 80 minutes ago; the first
  // station's hour that began 12 minutes ago has 48 minutes left and is the one still running.
  const sessions: [StoredStation, planId: number, startsAt: string][] = [
    [first, poste, daysAgo(2, "07:15")],
    [second, heure, daysAgo(2, "12:40")],
    [third, poste, inMinutes(-260)],
    [second, poste, inMinutes(-110)],
    [first, heure, inMinutes(-12)],
  ];
  for (const [station, planId, startsAt] of sessions) confirmSession(own, openSession(own, station, planId, startsAt));
};
