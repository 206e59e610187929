import { createStore } from "@/core/session/createStore";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

export const autosaveDelayMs = 700;

export type SaveStatus = {
  /** A request is running, or a change waits behind one. The debounce alone doesn't count. */
  isSaving: boolean;
  /** The message of the last failed save, until one succeeds. */
  saveError: string | null;
};

/** The reason alone, such as a network error, doesn't tell that something is unsaved. */
export const unsavedMessage = (saveError: string | null) => saveError && `Modifications non enregistrées. ${saveError}`;

type SaveQueueOptions<Payload> = {
  save: (payload: Payload) => Promise<unknown>;
  /** What was changed during a request leaves as soon as it ends, not after another debounce. */
  resendsAtOnce?: boolean;
};

export type SaveQueue<Payload extends object> = ReturnType<typeof createSaveQueue<Payload>>;

const runningFlushes = new Set<Promise<unknown>>();

/** Awaited before a document is loaded: the page that was just left may still be saving it. Never rejects. */
export const whenSavesEnd = () => Promise.allSettled(runningFlushes);

/**
 * The autosave of one document: its latest whole payload is saved after a pause, one request at a time. A payload that
 * failed stays queued until the next change or `flush`.
 */
export const createSaveQueue = <Payload extends object>({ save, resendsAtOnce }: SaveQueueOptions<Payload>) => {
  const status = createStore<SaveStatus>({ isSaving: false, saveError: null });
  let queued: Payload | null = null;
  let savedJson: string | null = null;
  let running: Promise<void> | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const send = async (payload: Payload, json: string) => {
    // A request that fails may still have been stored, so nothing counts as saved until it answers.
    savedJson = null;
    status.set({ ...status.get(), isSaving: true });
    try {
      await save(payload);
      savedJson = json;
      status.set({ isSaving: queued !== null, saveError: null });
    } catch (error) {
      queued ??= payload;
      status.set({ isSaving: false, saveError: getErrorMessage(error, "Le document n’a pas pu être enregistré.") });
      throw error;
    }
  };

  /** Starts the request for what is queued, unless one is running. */
  const start = () => {
    if (running || !queued) return;
    const payload = queued;
    const json = JSON.stringify(payload);
    queued = null;
    if (json === savedJson) return status.set({ isSaving: false, saveError: null });
    running = send(payload, json).finally(() => {
      running = null;
    });
    running.then(
      () => queued && (resendsAtOnce ? start() : restartTimer()),
      (error: unknown) => console.error("cv_autosave_failed", error),
    );
  };

  const restartTimer = () => {
    clearTimeout(timer);
    timer = setTimeout(start, autosaveDelayMs);
  };

  const sendEverything = async () => {
    while (running || queued) {
      clearTimeout(timer);
      start();
      await running;
    }
  };

  return {
    status,
    hasUnsavedChanges: () => queued !== null || running !== null,
    enqueue: (payload: Payload) => {
      queued = payload;
      restartTimer();
    },
    /** Saves what is queued now, and waits for it. Rejects with the failure of a save. */
    flush: async () => {
      const flush = sendEverything();
      runningFlushes.add(flush);
      await flush.finally(() => runningFlushes.delete(flush));
    },
  };
};
