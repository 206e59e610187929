/*
 * Models the removable media as lists of files with full paths; folders exist only as the
 * beginnings of those paths. Writing replaces the whole list, free space is worked out from it,
 * and `listFolder` rebuilds one level of the tree on demand.
 */
import { randomUUID } from "node:crypto";
import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { TransferEntry, TransferTarget } from "@/modules/mediatheques/records/transfers";

export type MediumFile = {
  /** With its folders: "Brevantil/Film.mkv". */
  path: string;
  sizeBytes: number;
  /** Another one each time the file is written. */
  fingerprint: string;
};

/** A simulated key, disk or telephone on one of the library's computers. */
export type Medium = Omit<TransferTarget, "id" | "freeBytes"> & {
  mediumId: number;
  espaceId: number;
  computerId: number;
  isPlugged: boolean;
  files: MediumFile[];
  changedAt: string;
};
export const media = collection<Medium>()("mediathequeMedia", "mediumId");

export const sumOfSizes = (files: readonly { sizeBytes: number }[]) =>
  files.reduce((sum, { sizeBytes }) => sum + sizeBytes, 0);

/**
 * Null stands for a medium whose capacity is unknown, not for a full one, which gives 0.
 */
export const freeBytesOf = ({ capacityBytes, files }: Medium) =>
  capacityBytes === null ? null : capacityBytes - sumOfSizes(files);

/**
 * Takes out the fields kept for storage; the id leaves as text, which is how `targetId` names it
 * in an order.
 */
export const toTarget = (medium: Medium): TransferTarget => {
  const { mediumId, espaceId, computerId, isPlugged, files, changedAt, ...target } = medium;
  return { ...target, id: String(mediumId), freeBytes: freeBytesOf(medium) };
};

export const inFolder = (folder: string, name: string) => (folder ? `${folder}/${name}` : name);

export const writeFiles = (own: Own, { mediumId, files }: Medium, added: Omit<MediumFile, "fingerprint">[]) =>
  own(media).change(mediumId, {
    files: [...files, ...added.map(({ path, sizeBytes }) => ({ path, sizeBytes, fingerprint: randomUUID() }))],
    changedAt: now(),
  });

const mostEntries = 1000;

/** What a folder holds, its sub-folders first. */
export const listFolder = ({ files }: Medium, folder: string) => {
  // Ends in a slash unless the folder is the root: "Films/" does not match "Films 2/a.mkv", and an
  // empty start matches every path.
  const start = inFolder(folder, "");
  const below = files
    .filter(({ path }) => path.startsWith(start))
    .map((file) => ({ ...file, path: file.path.slice(start.length) }));
  // "Alpha/S1/a.mkv" and "Alpha/b.mkv" both give "Alpha", which the set keeps once; deeper levels
  // show only when that folder is listed.
  const folders = new Set(below.flatMap(({ path }) => (path.includes("/") ? (path.split("/")[0] ?? []) : [])));
  const entries: TransferEntry[] = [
    ...[...folders].map((name) => ({ name, folder: true, sizeBytes: 0, fingerprint: `folder ${name}` })),
    ...below
      .filter(({ path }) => !path.includes("/"))
      .map(({ path, sizeBytes, fingerprint }) => ({ name: path, folder: false, sizeBytes, fingerprint })),
  ];
  return { entries: entries.slice(0, mostEntries), truncated: entries.length > mostEntries };
};
