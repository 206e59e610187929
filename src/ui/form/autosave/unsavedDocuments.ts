import { onPageReturn } from "@/core/session/onPageReturn";
import { setOpenDocuments } from "@/core/session/openDocuments";

export type UnsavedDocument = {
  /** The save under way, if any. */
  running: () => Promise<unknown> | null;
  save: () => Promise<unknown>;
  /** Keeps on this device what isn't saved yet; false when that fails. */
  keep: () => boolean;
  /** Whether this is the key of the copy that it has kept. */
  holdsCopy: (key: string) => boolean;
  /** Gives up saving. */
  close: () => void;
};

/** The documents that hold unsaved text, whether or not a page still shows them. */
const documents = new Set<UnsavedDocument>();
let stopListening: (() => void) | null = null;

const saveAll = () => {
  for (const document of documents) document.save().catch(() => {});
};

/** Before the page ends: a request that is started now would end with it. */
const keepAll = () => [...documents].map((document) => document.keep()).every(Boolean);

const listen = () => {
  const listening = new AbortController();
  const { signal } = listening;
  const saveAndKeep = () => {
    saveAll();
    keepAll();
  };
  const stopOnPageReturn = onPageReturn(saveAll);
  document.addEventListener("visibilitychange", () => document.hidden && saveAndKeep(), { signal });
  window.addEventListener("pagehide", keepAll, { signal });
  window.addEventListener("beforeunload", saveAll, { signal });
  // A listener of its own: microtasks run between the two, so what is saved on the device needs no copy.
  window.addEventListener("beforeunload", (event) => keepAll() || event.preventDefault(), { signal });
  return () => {
    listening.abort();
    stopOnPageReturn();
  };
};

export const addUnsavedDocument = (document: UnsavedDocument) => {
  documents.add(document);
  if (typeof window !== "undefined") stopListening ??= listen();
};

export const removeUnsavedDocument = (document: UnsavedDocument) => {
  documents.delete(document);
  if (documents.size > 0) return;
  stopListening?.();
  stopListening = null;
};

/** Before somebody opens or deletes the copy of a document whose page was left. */
export const giveUpSaving = (copyKey: string) => {
  for (const document of documents) {
    if (!document.holdsCopy(copyKey)) continue;
    document.keep();
    document.close();
  }
};

/** Awaited before a list of documents is loaded: the page that was just left may still be saving one. Never rejects. */
export const whenSavesEnd = () => Promise.allSettled([...documents].map((document) => document.running()));

setOpenDocuments({
  save: async () => {
    await Promise.allSettled([...documents].map((document) => document.save()));
    return documents.size === 0;
  },
  close: () => {
    keepAll();
    for (const document of documents) document.close();
  },
});
