import { randomUUID } from "node:crypto";
import type { Area } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { type Own, ownedBy } from "@platform/core/own";
import type { Services } from "@platform/core/services";
import type { Store } from "@platform/core/store";
import { inMinutes, now } from "@platform/core/time";
import type { DesktopDisk, DesktopServiceEvent } from "@/modules/mediatheques/records/desktopReports";
import { announceToStaff } from "../announce";
import { type Computer, computers } from "./computers";
import { addReport, lastReportOf } from "./reports";
import { scanWorks } from "./simulatedScan";

// Simulated: the desktop service of the library's computers. No real computer is reached.

const checkMs = 30_000;
const minutesBetweenScans = 60;

const disks: DesktopDisk[] = [
  {
    id: "0A4F19C27B3E5D60",
    name: "Disque système 512 Go",
    health: "healthy",
    technology: "SSD NVMe",
    provider: "smartctl",
    temperatureC: 41,
    wearPercent: 6,
    powerOnHours: 5230,
  },
  {
    id: "7C11E8D05A92F34B",
    name: "Disque des films 4 To",
    health: "warning",
    technology: "HDD SATA",
    provider: "smartctl",
    temperatureC: 52,
    wearPercent: null,
    powerOnHours: 31_870,
  },
  {
    id: "E6203BD94F7A18C5",
    name: "Disque des séries 2 To",
    health: "healthy",
    technology: "HDD USB",
    provider: "windows",
    temperatureC: null,
    wearPercent: null,
    powerOnHours: null,
  },
];

/** Adds a report that follows the computer's last one. */
export const report = (own: Own, computer: Computer, changes: Partial<DesktopServiceEvent> = {}) => {
  const revision = lastReportOf(own, computer)?.completedRevision ?? 0;
  addReport(own, computer, {
    eventId: randomUUID(),
    serviceVersion: "2.4.1",
    observedAt: now(),
    state: "idle",
    requestedRevision: revision,
    completedRevision: revision,
    error: null,
    scan: null,
    ...changes,
  });
};

/** A scan that recognises these works, from its beginning to the confirmed inventory. */
export const scan = (store: Store, own: Own, computer: Computer, inventory: number[], observedAt = now()) => {
  const revision = (lastReportOf(own, computer)?.completedRevision ?? 0) + 1;
  report(own, computer, { observedAt, state: "scanning", requestedRevision: revision });
  report(own, computer, {
    observedAt,
    requestedRevision: revision,
    completedRevision: revision,
    scan: scanWorks(store, inventory, observedAt),
    disks,
    disksObservedAt: observedAt,
  });
  own(computers).change(computer.computerId, { inventory });
};

/** While somebody has the workspace open, its connected computers scan their disks again from time to time. */
export const simulatedComputers: Area = ({ onStart, onClose }) => {
  const after = createDelays(onClose);
  const watch = (services: Services) =>
    after(services, checkMs, () => {
      watch(services);
      for (const computer of services.store.acrossEspaces(computers).where({ connected: true }))
        if (services.realtime.isWatched(computer.espaceId)) scanIfDue(services, computer);
    });
  onStart(watch);
};

/** The inventory stays the same: the demo data needs some works that the library lacks. */
const scanIfDue = ({ store, realtime }: Services, computer: Computer) => {
  const own = ownedBy(store, computer.espaceId);
  const last = lastReportOf(own, computer);
  if (last && last.observedAt > inMinutes(-minutesBetweenScans)) return;
  scan(store, own, computer, computer.inventory);
  announceToStaff({ realtime, own }, "mediathequeDeviceChanged", { deviceId: computer.deviceId });
};
