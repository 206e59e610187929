/*
 * Fills the demo workspace with two computers and a past of scans, a disk error and a stop,
 * through the same `scan` and `report` as the running simulation. Entries are added oldest first,
 * because the last report added counts as a computer's latest and gives the next revision number.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import { works } from "../catalogue/works";
import { computers } from "./computers";
import { report, scan } from "./simulatedComputers";

/** The computer at the counter holds most of the catalogue; the one in the back room is switched off. */
export const computersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const titles = store(works).where(({ parentSerieId }) => parentSerieId === null);
  const withParts = (titleIds: number[]) =>
    store(works)
      .where(({ entityId, parentSerieId }) => titleIds.includes(parentSerieId ?? entityId))
      .map(({ entityId }) => entityId);
  const add = (deviceId: string, label: string, connected: boolean) =>
    own(computers).add({ deviceId, label, connected, inventory: [] });

  const counter = add("6f1d3c1e-58a2-4b7e-9d40-2a7c5be0f311", "Comptoir", true);
  // Leaves out one title in seven (indexes 6, 13, 20 and so on), so that the catalogue keeps works
  // the library lacks.
  const held = titles.filter((_, index) => index % 7 !== 6).map(({ entityId }) => entityId);
  const scans = 10;
  // Nine scans, three days apart, from 27 days ago to 3, each finding about a tenth more: with 35
  // held titles, the first takes `slice(0, 3.5)`, which is 3 titles.
  for (let count = 1; count < scans; count++) {
    scan(store, own, counter, withParts(held.slice(0, (held.length * count) / scans)), daysAgo(3 * (scans - count)));
    if (count === 6)
      report(own, counter, {
        observedAt: daysAgo(3 * (scans - count) - 1),
        state: "error",
        error: "Le disque E: n’a pas répondu pendant l’analyse.",
      });
  }
  scan(store, own, counter, withParts(held), inMinutes(-12));

  const backRoom = add("b83a90f7-1c4d-4e62-8f05-c1d97e3a6b24", "Arrière-salle", false);
  const films = titles.filter(({ entityType }) => entityType === "movie").slice(0, 12);
  scan(store, own, backRoom, withParts(films.map(({ entityId }) => entityId)), daysAgo(2, "16:05"));
  report(own, backRoom, { observedAt: daysAgo(2, "18:30"), state: "stopped" });
};
