/*
 * Stores what desktop services report and builds from it the full picture of a computer.
 * `addReport` checks and appends, `lastReportOf` gives the state to continue from, and `toDevice`
 * derives the latest state, disks, scans and events from the same kept reports. List order stands
 * for time throughout: the last report added is the latest, whatever its `observedAt`.
 */
import type { Own } from "@platform/core/own";
import { collection, type Store } from "@platform/core/store";
import * as v from "valibot";
import {
  type DesktopScanReport,
  type DesktopServiceEvent,
  desktopServiceEvent,
} from "@/modules/mediatheques/records/desktopReports";
import type { MediathequeDevice } from "@/modules/mediatheques/records/devices";
import { fullTitleOf, toReference, works } from "../catalogue/works";
import type { Computer } from "./computers";

type StoredReport = DesktopServiceEvent & { reportId: number; espaceId: number; computerId: number };
const reports = collection<StoredReport>()("mediathequeServiceReports", "reportId");

const keptReports = 50;

/** Keeps what a computer's desktop service says of itself, and forgets its oldest report. */
export const addReport = (own: Own, { computerId }: Computer, report: DesktopServiceEvent) => {
  // A report that does not fit the schema throws here, before anything is stored or removed.
  own(reports).add({ ...v.parse(desktopServiceEvent, report), computerId });
  // With 51 reports `slice(0, -50)` yields the first one, which is removed; with 50 or fewer it
  // yields none.
  for (const { reportId } of own(reports).where({ computerId }).slice(0, -keptReports)) own(reports).remove(reportId);
};

export const lastReportOf = (own: Own, { computerId }: Computer) => own(reports).where({ computerId }).at(-1) ?? null;

export const toDevice = (store: Store, own: Own, computer: Computer): MediathequeDevice => {
  const { computerId, label, connected, inventory } = computer;
  const received = own(reports).where({ computerId });
  const latest = received.at(-1);
  // A report may come without disks, so the newest that has them is used: a computer that stopped
  // after a scan still shows the disks of that scan, with their own observation time.
  const withDisks = received.findLast(({ disks }) => disks);
  // Reports without a result, such as that of a scan that has just begun, drop out here.
  const scans = received.flatMap(({ scan, observedAt }) => (scan ? [{ ...scan, observedAt }] : []));
  const lastScan = scans.at(-1) ?? null;
  return {
    label,
    connected,
    latest: latest
      ? {
          state: latest.state,
          serviceVersion: latest.serviceVersion ?? null,
          receivedAt: latest.observedAt,
          error: latest.error,
          disks: withDisks?.disks ?? null,
          disksObservedAt: withDisks?.disksObservedAt ?? null,
        }
      : null,
    inventoryUpdatedAt: lastScan?.observedAt ?? null,
    lastScan,
    inventory: inventory.map((id) => {
      const work = store(works).require(id);
      return { ...toReference(work), titrePrincipal: fullTitleOf(store, work), anneeSortie: work.anneeSortie };
    }),
    history: scans.map(toHistoryEntry),
    events: received
      .map(({ eventId, observedAt, state, requestedRevision, completedRevision, error }) => {
        return { eventId, observedAt, state, requestedRevision, completedRevision, error };
      })
      .reverse(),
  };
};

const toHistoryEntry = (scan: DesktopScanReport & { observedAt: string }) => {
  const { observedAt, matched, unmatched, excluded, works } = scan;
  return { observedAt, matched, unmatched, excluded, movies: works?.movies ?? null, tv: works?.tv ?? null };
};
