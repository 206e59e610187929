import * as v from "valibot";
import { answerParser, exactObject } from "@/core/records/answers";
import type { CatalogueItem } from "./catalogue";
import type { DesktopDisk, DesktopScanReport, DesktopServiceEvent, DesktopServiceState } from "./desktopReports";

const configurationStatusSchema = exactObject({ hasAssociatedSoftware: v.boolean() });
/** Whether a desktop service is associated with the workspace. */
export type MediathequeConfigurationStatus = v.InferOutput<typeof configurationStatusSchema>;
export const parseConfigurationStatus = answerParser(configurationStatusSchema);

/** A computer of the library, as its desktop service last described it. */
export type MediathequeDevice = {
  label: string;
  connected: boolean;
  /** Null until the first report. */
  latest: {
    state: DesktopServiceState;
    serviceVersion: string | null;
    receivedAt: string;
    error: string | null;
    disks: DesktopDisk[] | null;
    disksObservedAt: string | null;
  } | null;
  inventoryUpdatedAt: string | null;
  lastScan: (DesktopScanReport & { observedAt: string }) | null;
  /** The works confirmed on this computer. */
  inventory: Pick<CatalogueItem, "entityType" | "entityId" | "titrePrincipal" | "anneeSortie">[];
  /** Past scans, the oldest first. */
  history: {
    observedAt: string;
    matched: number;
    unmatched: number;
    excluded: number;
    movies: number | null;
    tv: number | null;
  }[];
  /** The last 50, the newest first. */
  events: Pick<
    DesktopServiceEvent,
    "eventId" | "observedAt" | "state" | "requestedRevision" | "completedRevision" | "error"
  >[];
};

/** A row of the workspace's list of computers. */
export type MediathequeDeviceEntry = {
  /** Null while no computer is attached to the row. */
  deviceId: string | null;
  label: string;
  /** Set once the row no longer stands for a connected computer. */
  revokedAt: string | null;
};
