import { isLostAnswer } from "@/core/records/apiErrors";
import type { DocumentPayload } from "../lines/savePayloads";

export type SaveReply = { id: number; status: string };

export type SaveProgress = {
  documentId: number | null;
  state: "idle" | "saving" | "saved" | "error";
  /** Why the last automatic save failed, until another save starts. */
  error: unknown;
};

type SaverOptions = {
  /** Creates the document when there is no id yet, else replaces its content. */
  write: (id: number | null, payload: DocumentPayload) => Promise<SaveReply>;
  onProgress: (progress: SaveProgress) => void;
  onSaved: (reply: SaveReply) => void;
};

const delay = 900;

const isWorthCreating = (payload: DocumentPayload) =>
  Boolean(
    ("dueDate" in payload ? payload.dueDate : payload.validUntil) || payload.notes.trim() || payload.lines.length,
  );

/** Saves a document shortly after its last change. One write at a time, so that none overtakes another. */
export const createDocumentSaver = ({ write, onProgress, onSaved }: SaverOptions) => {
  let progress: SaveProgress = { documentId: null, state: "idle", error: null };
  let content: DocumentPayload | null = null;
  /** Null while what the server holds is unknown. */
  let savedFingerprint: string | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let lastWrite: Promise<unknown> = Promise.resolve();

  const report = (change: Partial<SaveProgress>) => {
    progress = { ...progress, ...change };
    onProgress(progress);
  };

  const enqueue = <Result>(task: () => Promise<Result>) => {
    const result = lastWrite.then(task);
    lastWrite = result.catch(() => undefined);
    return result;
  };

  const send = async (payload: DocumentPayload, shown: DocumentPayload) => {
    // A write that fails may still have landed.
    savedFingerprint = null;
    const reply = await write(progress.documentId, payload);
    savedFingerprint = JSON.stringify(shown);
    report({ documentId: reply.id, state: "saved", error: null });
    onSaved(reply);
    return reply.id;
  };

  const saveChanges = async () => {
    // A running timer means that typing has resumed: it will bring its own save.
    if (!content || timer !== undefined || JSON.stringify(content) === savedFingerprint) return;
    if (progress.documentId === null && !isWorthCreating(content)) return report({ state: "idle", error: null });
    report({ state: "saving", error: null });
    await send(content, content).catch((error: unknown) => report({ state: "error", error }));
  };

  const stopTimer = () => {
    clearTimeout(timer);
    timer = undefined;
  };

  const flush = () => {
    stopTimer();
    void enqueue(saveChanges);
  };

  const retry = async () => {
    // A creation whose answer was lost may have landed: repeating it would make a second document.
    if (progress.documentId !== null || !isLostAnswer(progress.error)) await saveChanges();
  };

  return {
    /** Starts from a stored document. */
    open: (documentId: number, stored: DocumentPayload) => {
      savedFingerprint = JSON.stringify(stored);
      report({ documentId, state: "saved" });
    },
    /** What the form now holds; null suspends the automatic save. */
    change: (next: DocumentPayload | null) => {
      content = next;
      stopTimer();
      if (next) timer = setTimeout(flush, delay);
    },
    /** Saves without further delay what the server lacks: a waiting change, or one whose save failed. */
    leave: () => (timer === undefined ? void enqueue(retry) : flush()),
    /** The save before an action, which stands for the content `shown`. Gives the document’s id. */
    saveNow: (payload: DocumentPayload, shown: DocumentPayload) => enqueue(() => send(payload, shown)),
    /** Resolves once the writes under way have ended. */
    settled: () => lastWrite,
  };
};
