/*
 * Carries out queued operations on a timer. `follow` waits, lets `advance` take one step,
 * announces any change and starts again while the operation is queued or running. `advance` holds
 * a queued operation back while another goes first on the same computer, pauses it if the computer
 * or the medium is gone, and otherwise hands it to the step of its kind. Steps share nothing in
 * memory: operation, medium and computer are read from the store each time.
 */
import type { AreaTools } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { type Own, ownedBy } from "@platform/core/own";
import type { Services } from "@platform/core/services";
import { now } from "@platform/core/time";
import { announceToStaff } from "../announce";
import { computers, findComputer } from "../ordinateurs/computers";
import { freeBytesOf, inFolder, type Medium, media, sumOfSizes, writeFiles } from "./media";
import { isUnderWay, operations, type StoredOperation } from "./operations";

// Simulated: a library's computer that carries out its queue of transfers. No real medium is read or written.

const stepMs = 400;
/**
 * One step of 400 ms moves 160 MiB, so a film of 450 MiB takes three steps once its copy has
 * started.
 */
const bytesPerSecond = 400 * 1024 ** 2;

type SimulationContext = Pick<Services, "store" | "realtime"> & { own: Own };

export const simulateTransfers = ({ onStart, onClose }: Pick<AreaTools, "onStart" | "onClose">) => {
  const after = createDelays(onClose);

  /** Carries an operation on, step by step, until it ends or stops. */
  const follow = (context: SimulationContext, operationId: number) =>
    after(context, stepMs, () => {
      const current = () => context.own(operations).require(operationId);
      if (!isUnderWay(current())) return;
      if (advance(context.own, current())) announceToStaff(context, "mediathequeTransfersChanged");
      // An operation that is waiting for its turn comes by here as well: nothing was announced,
      // but it must keep looking.
      if (isUnderWay(current())) follow(context, operationId);
    });

  onStart((services) => {
    // Delays do not outlast the process, so operations left under way are taken up again here;
    // paused and failed ones wait to be resumed.
    for (const { espaceId, operationId } of services.store.acrossEspaces(operations).where(isUnderWay))
      follow({ ...services, own: ownedBy(services.store, espaceId) }, operationId);
  });

  return {
    follow,
    /** The computer looks again for media, and finds those that were unplugged. */
    refreshMedia: (context: SimulationContext, computerId: number) =>
      after(context, stepMs, () => {
        observeMedia(context.own, computerId);
        announceToStaff(context, "mediathequeTransfersChanged");
      }),
  };
};

export const observeMedia = (own: Own, computerId: number) => {
  own(computers).change(computerId, { mediaObservedAt: now() });
  for (const { mediumId } of own(media).where({ computerId, isPlugged: false }))
    own(media).change(mediumId, { isPlugged: true });
};

type Progress = StoredOperation["progress"];
type Step = (own: Own, operation: StoredOperation, medium: Medium) => void;

/** Whether a step has changed anything: a computer carries out one operation at a time, the oldest first. */
export const advance = (own: Own, operation: StoredOperation) => {
  const { order, progress } = operation;
  // Only a queued operation has to wait. Operation 3, resumed while 5 is running, waits for 5 and
  // then goes before a queued 6.
  if (progress.state === "queued" && own(operations).find((other) => goesBefore(other, operation))) return false;
  const medium = own(media).require(order.targetId);
  if (!findComputer(own, order.pcId).connected)
    stop(
      own,
      operation,
      "paused",
      "L’ordinateur s’est déconnecté. Reprenez l’opération dès qu’il est de nouveau connecté.",
    );
  else if (!medium.isPlugged)
    stop(
      own,
      operation,
      "paused",
      `Le support « ${medium.name} » a été débranché. Rebranchez-le, puis reprenez l’opération.`,
    );
  else steps[order.kind](own, operation, medium);
  return true;
};

const goesBefore = (other: StoredOperation, { operationId, order }: StoredOperation) =>
  other.order.pcId === order.pcId &&
  (other.progress.state === "running" || (other.progress.state === "queued" && other.operationId < operationId));

/**
 * Writes the given progress back with the changes over it, so `operation` must be as it now stands
 * in the store: an older one would undo what came in between.
 */
const save = (own: Own, { operationId, progress }: StoredOperation, changes: Partial<Progress>) =>
  own(operations).change(operationId, { updatedAt: now(), progress: { ...progress, ...changes } });

const stop = (own: Own, operation: StoredOperation, state: "paused" | "failed", error: string) =>
  save(own, operation, { state, error, bytesPerSecond: null, remainingSeconds: null });

const startCopy: Step = (own, operation, medium) => {
  const { operationId, progress } = operation;
  // Paths decide what is left to do. Of a, b and c, with a already there at the same size and b at
  // another, only c is copied and b gets a warning; after a resume, files written earlier drop out
  // the same way.
  const sizes = new Map(medium.files.map(({ path, sizeBytes }) => [path, sizeBytes]));
  const files = operation.files.filter(({ path }) => !sizes.has(path));
  const kept = operation.files.filter(({ path, sizeBytes }) => (sizes.get(path) ?? sizeBytes) !== sizeBytes);
  const totalBytes = sumOfSizes(files);
  // An unknown capacity puts `totalBytes` on both sides, so the copy goes ahead.
  if (totalBytes > (freeBytesOf(medium) ?? totalBytes))
    return void stop(
      own,
      operation,
      "failed",
      "L’espace libre du support ne suffit pas. Libérez de la place, puis reprenez.",
    );

  own(operations).change(operationId, { files });
  const notReplaced = kept.map(
    ({ path }) => `« ${path} » existe déjà avec un autre contenu : il n’a pas été remplacé.`,
  );
  const notNeeded = files.length + kept.length === 0 ? ["Les fichiers choisis étaient déjà sur le support."] : [];
  const warnings = [...new Set([...progress.warnings, ...notReplaced, ...notNeeded])];
  save(own, operation, { state: "running", warnings, fileCount: files.length, copiedBytes: 0, totalBytes });
};

/** A file stands on the medium once it is whole: a copy that ends early leaves no part of one. */
const continueCopy: Step = (own, operation, medium) => {
  const { files, progress } = operation;
  const totalBytes = sumOfSizes(files);
  // With files of 100 and 200 MiB, the first step reaches 160, so one file is whole; the second is
  // capped at 300, and both are. Those written in earlier steps are filtered out below by path.
  const copiedBytes = Math.min(totalBytes, progress.copiedBytes + (bytesPerSecond * stepMs) / 1000);
  const whole = files.filter((_, index) => sumOfSizes(files.slice(0, index + 1)) <= copiedBytes);
  writeFiles(
    own,
    medium,
    whole.filter(({ path }) => !medium.files.some((file) => file.path === path)),
  );

  const isDone = whole.length === files.length;
  // Points to the file in progress, or to the last one at the end. A copy with nothing left to
  // write completes here with index 0 and an empty name.
  const fileIndex = Math.min(whole.length + 1, files.length);
  save(own, operation, {
    state: isDone ? "completed" : "running",
    verification: isDone ? (medium.transport === "mtp" ? "sizeOnly" : "sha256") : "pending",
    fileName: files[fileIndex - 1]?.path.split("/").at(-1) ?? "",
    fileIndex,
    copiedBytes,
    bytesPerSecond: isDone ? null : bytesPerSecond,
    remainingSeconds: isDone ? null : (totalBytes - copiedBytes) / bytesPerSecond,
  });
};

const deleteFile: Step = (own, operation, medium) => {
  const { folder, entry } = operation.order;
  const path = entry && inFolder(folder, entry.name);
  // A file goes only if both path and fingerprint match, so one rewritten since the folder was
  // listed stays and the operation fails.
  const files = medium.files.filter((file) => file.path !== path || file.fingerprint !== entry?.fingerprint);
  if (files.length === medium.files.length)
    return void stop(
      own,
      operation,
      "failed",
      "Ce fichier a changé depuis le relevé du dossier : il n’a pas été supprimé.",
    );
  own(media).change(medium.mediumId, { files, changedAt: now() });
  save(own, operation, { state: "completed", fileName: entry?.name });
};

/**
 * Operations still queued for this medium are paused at their turn; they can go on once media have
 * been looked for again and they are resumed.
 */
const eject: Step = (own, operation, { mediumId }) => {
  own(media).change(mediumId, { isPlugged: false });
  save(own, operation, { state: "completed" });
};

const steps: Record<StoredOperation["order"]["kind"], Step> = {
  copy: (own, operation, medium) =>
    (operation.progress.state === "queued" ? startCopy : continueCopy)(own, operation, medium),
  // The listing is not stored: `toOperation` reads the folder when the operation is shown.
  browse: (own, operation) => void save(own, operation, { state: "completed" }),
  delete: deleteFile,
  eject,
};
