/*
 * Keeps the queue of transfer operations: it accepts orders, resumes or cancels them, and shapes
 * them for the client. `addOperation` checks the computer and the medium and fixes the files of a
 * copy, then stores the operation as queued without carrying it out. An operation that stopped
 * goes back to queued when it is resumed. `toOperation` adds what is read from the medium at that
 * moment.
 */
import type { Own } from "@platform/core/own";
import { invalidRequest, orRefuse, Refusal } from "@platform/core/refusal";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import {
  isReadyForCopy,
  type TransferControl,
  type TransferOperation,
  type TransferOperationRequest,
} from "@/modules/mediatheques/records/transfers";
import { fullTitleOf, works } from "../catalogue/works";
import { requests } from "../demandes/requests";
import { type Computer, findComputer } from "../ordinateurs/computers";
import { videoFilesOf } from "../ordinateurs/videoFiles";
import { inFolder, listFolder, media, sumOfSizes } from "./media";

export type StoredOperation = {
  operationId: number;
  espaceId: number;
  /** The request that created it: its `id` is the operation's. */
  order: TransferOperationRequest;
  /** What a copy has to write. */
  files: { path: string; sizeBytes: number }[];
  updatedAt: string;
  progress: Omit<TransferOperation["progress"], "entries" | "truncated">;
};
export const operations = collection<StoredOperation>()("mediathequeTransfers", "operationId");

/** Adds an operation to its computer's queue. The same id with the same content is the same operation. */
export const addOperation = (store: Store, own: Own, order: TransferOperationRequest) => {
  // Looked up before any check, so that sending an order again returns the stored operation even
  // if the medium has been unplugged since.
  const known = own(operations).find((operation) => operation.order.id === order.id);
  if (known) {
    // The comparison is made on the text, so the order of the keys counts as content.
    if (JSON.stringify(known.order) === JSON.stringify(order)) return { operation: known, isNew: false };
    throw new Refusal(409, "conflict", "Une autre opération porte déjà cet identifiant.");
  }
  // A missing entry gives `undefined` and is refused along with folders.
  if (order.kind === "delete" && order.entry?.folder !== false)
    throw invalidRequest("Choisissez le fichier à supprimer.");
  const computer = requireConnected(findComputer(own, order.pcId));
  const { isPlugged, state, name } = orRefuse(
    own(media).find(
      ({ mediumId, computerId }) => String(mediumId) === order.targetId && computerId === computer.computerId,
    ),
    "Ce support n’existe pas.",
  );
  if (!isPlugged) throw invalidState(`Le support « ${name} » n’est plus branché à l’ordinateur.`);
  if (state !== "ready") throw invalidState(`Autorisez d’abord l’accès au support « ${name} » sur l’appareil.`);

  const { files, warnings } = order.kind === "copy" ? filesToCopy(store, own, computer, order) : nothingToCopy;
  const totalBytes = order.kind === "copy" ? sumOfSizes(files) : null;
  const progress = { ...atStart, warnings, fileCount: files.length, totalBytes };
  const operation = own(operations).add({ order, files, updatedAt: now(), progress });
  return { operation, isNew: true };
};

const atStart: StoredOperation["progress"] = {
  state: "queued",
  verification: "pending",
  error: null,
  warnings: [],
  fileName: "",
  fileIndex: 0,
  fileCount: 0,
  copiedBytes: 0,
  totalBytes: null,
  bytesPerSecond: null,
  remainingSeconds: null,
};
const nothingToCopy = { files: [], warnings: [] };

export const requireConnected = (computer: Computer) => {
  if (computer.connected) return computer;
  throw invalidState(
    `L’ordinateur « ${computer.label} » est déconnecté. Démarrez son service Windows, puis réessayez.`,
  );
};

const invalidState = (message: string) => new Refusal(409, "invalidState", message);

/** The works chosen, or those of a reader's request, which may ask for some that stand on another computer. */
const filesToCopy = (store: Store, own: Own, { label, inventory }: Computer, order: TransferOperationRequest) => {
  const { folder, requestId, references } = order;
  // A request, when given, decides alone what is copied; `references` then plays no part.
  const asked = requestId === null ? references.map(({ entityId }) => entityId) : worksOfRequest(own, requestId);
  // With 4 and 7 asked and only 4 in the inventory, 7 is missing: a reader's request goes on with
  // a warning, a selection by hand is refused. If nothing asked is there, or nothing is asked at
  // all, both are refused.
  const missing = asked.filter((id) => !inventory.includes(id));
  const warnings = missing.map(
    (id) => `« ${fullTitleOf(store, store(works).require(id))} » n’est pas sur l’ordinateur « ${label} ».`,
  );
  // What was ticked stood on this computer a moment ago; what a reader asks for may stand on another one.
  if (missing.length === asked.length || (requestId === null && missing.length > 0))
    throw invalidState(
      requestId === null ? "Le contenu sélectionné n’est plus dans l’inventaire." : warnings.join(" "),
    );

  // Asking for a series or a season brings in its parts: if 10 is asked, an episode 12 whose
  // `parentSerieId` is 10 is taken. Only the inventory is searched, so episodes that the computer
  // lacks are not copied.
  const parts = inventory.filter((id) => {
    const { parentSerieId, parentSaisonId } = store(works).require(id);
    return [id, parentSerieId, parentSaisonId].some((workId) => workId !== null && asked.includes(workId));
  });
  // In the folder "Films", an episode of "Alpha" goes to "Films/Alpha/Alpha S01E02.mkv", a film to
  // "Films/Beta (2020).mkv".
  return {
    files: videoFilesOf(store, parts).map(({ folder: series, name, sizeBytes }) => ({
      path: inFolder(folder, series ? inFolder(series, name) : name),
      sizeBytes,
    })),
    warnings,
  };
};

const worksOfRequest = (own: Own, requestId: number) => {
  const request = own(requests).require(requestId, "Cette demande n’existe pas.");
  if (!isReadyForCopy(request)) throw invalidState("Cette demande n’est pas un transfert à préparer.");
  return request.works;
};

export const isUnderWay = ({ progress: { state } }: StoredOperation) => state === "queued" || state === "running";

/** The operation once it is resumed or cancelled. */
export const controlOperation = (own: Own, operation: StoredOperation, action: TransferControl) => {
  // Resuming applies to paused and failed operations, cancelling to these and to those under way.
  // A completed operation refuses both, and a cancelled one cannot be resumed.
  const { operationId, progress } = operation;
  const isResumed = action === "resume";
  // The answer to a first try may have been lost.
  if (isResumed ? isUnderWay(operation) : progress.state === "cancelled") return operation;
  if (progress.state === "completed" || progress.state === "cancelled")
    throw invalidState("Cette opération est déjà terminée.");
  // Back to queued, not running: the operation waits for its turn again, and a copy compares its
  // files with the medium afresh before it goes on.
  const state = isResumed ? "queued" : "cancelled";
  const stopped = { error: null, bytesPerSecond: null, remainingSeconds: null };
  return own(operations).change(operationId, { updatedAt: now(), progress: { ...progress, ...stopped, state } });
};

export const toOperation = (own: Own, { order, updatedAt, progress }: StoredOperation): TransferOperation => {
  const { id, pcId, targetId, folder, kind, requestId } = order;
  const medium = own(media).require(targetId);
  // Until a browse is completed its entries are null. Afterwards the folder is read anew at each
  // call, and the medium's change time takes over when it is later, so that `updatedAt` moves with
  // the listing.
  const isListed = kind === "browse" && progress.state === "completed";
  // A listing follows what is written to the medium since.
  const listing = isListed ? listFolder(medium, folder) : { entries: null, truncated: false };
  return {
    id,
    pcId,
    targetId,
    target: { name: medium.name, storageName: medium.storageName },
    folder,
    kind,
    requestId,
    updatedAt: isListed && medium.changedAt > updatedAt ? medium.changedAt : updatedAt,
    progress: { ...progress, ...listing },
  };
};
