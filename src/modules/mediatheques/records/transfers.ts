import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { catalogueReference } from "./catalogue";
import type { MediathequeRequest } from "./requests";

/** A removable medium on a library's computer: one storage of one device. */
export type TransferTarget = {
  id: string;
  name: string;
  storageName: string;
  /** `mtp` for an Android device in file-transfer mode, else a USB medium. */
  transport: string;
  fileSystem: string | null;
  capacityBytes: number | null;
  freeBytes: number | null;
  /** `ready`, `locked` while access must be granted on the device, or another word. */
  state: string;
  error: string | null;
};

export type TransferComputer = {
  /** The computer's `deviceId`. */
  id: string;
  label: string;
  connected: boolean;
  /** When its service last reported the targets; null while no current report exists. */
  observedAt: string | null;
  targets: TransferTarget[];
};

export const transferEntry = v.object({
  name: v.pipe(v.string(), v.minLength(1), v.maxLength(255)),
  folder: v.boolean(),
  sizeBytes: v.pipe(v.number(), v.safeInteger(), v.minValue(0)),
  /** Unique within its listing. */
  fingerprint: v.pipe(v.string(), v.minLength(1), v.maxLength(200)),
});
/** A file or a folder on a target. */
export type TransferEntry = v.InferOutput<typeof transferEntry>;

export const transferKinds = ["copy", "browse", "delete", "eject"] as const;
export type TransferKind = (typeof transferKinds)[number];

export const transferKindWords = {
  copy: "Copie",
  browse: "Lecture du dossier",
  delete: "Suppression",
  eject: "Déconnexion",
} satisfies Words<TransferKind>;

export const transferStateWords = {
  queued: ["En attente", "info"],
  running: ["En cours", "info"],
  paused: ["Interrompu · reprise possible", "warning"],
  completed: ["Terminé", "good"],
  failed: ["Échec", "bad"],
  cancelled: "Annulé",
} satisfies Words;
export type TransferState = keyof typeof transferStateWords;

export type TransferOperation = {
  id: string;
  pcId: string;
  targetId: string;
  /** The medium's names, also once it is unplugged. Older servers leave them out. */
  target?: Pick<TransferTarget, "name" | "storageName">;
  folder: string;
  kind: TransferKind;
  /** The reader's request that a copy serves. */
  requestId: number | null;
  updatedAt: string;
  progress: {
    state: TransferState;
    /** `sha256`, `sizeOnly` or another word. */
    verification: string;
    error: string | null;
    warnings: string[];
    fileName: string;
    fileIndex: number;
    fileCount: number;
    copiedBytes: number;
    totalBytes: number | null;
    bytesPerSecond: number | null;
    remainingSeconds: number | null;
    /** What a `browse` found. */
    entries: TransferEntry[] | null;
    /** Only the first 1,000 entries are listed. */
    truncated: boolean;
  };
};

export type TransferOverview = { computers: TransferComputer[]; operations: TransferOperation[] };

export const mostWorksPerTransfer = 50;

const folderMessage = "Indiquez un dossier du support, par exemple « Brevantil/Films ».";
const isFolderName = (name: string) => name.trim() !== "" && !/^\.\.?$|[\\:\p{Cc}]/u.test(name);

/** A folder on a medium: names joined by "/". The empty text is the medium itself. */
export const transferFolder = v.pipe(
  v.string(folderMessage),
  v.maxLength(1000, folderMessage),
  v.check((folder) => folder === "" || folder.split("/").every(isFolderName), folderMessage),
);

/** Whether the works of a reader's request can be copied to the reader's medium. */
export const isReadyForCopy = ({ kind, status }: Pick<MediathequeRequest, "kind" | "status">) =>
  kind === "transfer" && ["confirmed", "preparing", "ready"].includes(status);

/** The same `id` with the same content is the same operation. */
export const transferOperationRequest = v.object({
  pcId: v.pipe(v.string(), v.uuid()),
  kind: v.picklist(transferKinds),
  targetId: v.pipe(v.string(), v.minLength(1)),
  folder: transferFolder,
  requestId: v.nullable(recordId()),
  references: v.pipe(v.array(catalogueReference), v.maxLength(mostWorksPerTransfer)),
  entry: v.nullable(transferEntry),
  confirmed: v.literal(true),
  id: v.pipe(v.string(), v.uuid()),
});
export type TransferOperationRequest = v.InferOutput<typeof transferOperationRequest>;

export const transferControls = ["resume", "cancel"] as const;
export type TransferControl = (typeof transferControls)[number];
