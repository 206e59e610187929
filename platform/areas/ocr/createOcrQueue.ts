import { toRefusal } from "@platform/core/http/answers";
import { tookTooLong } from "@platform/reading/openPictureReader";
import { type DocumentText, readDocument } from "@platform/reading/readDocument";
import { type OcrDocumentJob, type OcrJob, type OcrResultLayout, splitWords } from "@/modules/ocr/records/ocrJob";

const resultLifeMs = 60 * 60_000;

type Task = {
  key: string;
  record: OcrDocumentJob;
  content: Buffer;
  /** A reading that lasts longer fails. */
  timeLimitMs?: number;
  /** Gets the text just before the job completes; what it throws fails the job. */
  onRead?: (text: DocumentText) => void;
  onChange: (job: OcrJob) => void;
};

/** Reads documents one at a time. Jobs are in memory only, and forgotten an hour after their end. */
export const createOcrQueue = () => {
  const records = new Map<string, OcrDocumentJob>();
  const waiting: Task[] = [];
  let current: { key: string; reading: AbortController } | null = null;

  const change = ({ record, onChange }: Task, changes: Partial<OcrJob>) => {
    record.job = { ...record.job, ...changes };
    onChange(record.job);
  };

  const announcePlaces = () => {
    for (const [index, task] of waiting.entries())
      change(task, { queuePosition: index + 1, queueTotal: waiting.length });
  };

  const run = async (task: Task, reading: AbortController) => {
    const { key, record, content, timeLimitMs } = task;
    const { signal } = reading;
    const onProgress = (share: number) => {
      const progress = Math.floor(share * 100);
      if (progress > record.job.progress) change(task, { progress });
    };
    change(task, { state: "active", queuePosition: null, queueTotal: null });
    let timer: NodeJS.Timeout | undefined;
    const stall = new Promise<never>((_resolve, reject) => {
      if (timeLimitMs) timer = setTimeout(reject, timeLimitMs, tookTooLong()).unref();
    });
    try {
      const text = await Promise.race([readDocument(content, { onProgress, signal }), stall]);
      record.result = { layout: toLayout(text) };
      task.onRead?.(text);
      change(task, { state: "completed", progress: 100, resultAvailable: true });
    } catch (error) {
      if (signal.aborted) return;
      change(task, { state: "failed", failedReason: toRefusal(error).message });
    } finally {
      clearTimeout(timer);
      reading.abort();
    }
    setTimeout(() => records.delete(key), resultLifeMs).unref();
  };

  const runNext = async () => {
    const task = current ? undefined : waiting.shift();
    announcePlaces();
    if (!task) return;
    current = { key: task.key, reading: new AbortController() };
    await run(task, current.reading);
    current = null;
    void runNext();
  };

  return {
    get: (key: string) => records.get(key),

    add: (key: string, draft: Pick<OcrJob, "jobId" | "profile" | "filename">, work: Omit<Task, "key" | "record">) => {
      const record: OcrDocumentJob = {
        job: {
          ...draft,
          state: "waiting",
          progress: 0,
          queuePosition: null,
          queueTotal: null,
          failedReason: null,
          resultAvailable: false,
        },
      };
      records.set(key, record);
      waiting.push({ key, record, ...work });
      void runNext();
      return record;
    },

    /** Forgets a job, and ends its reading. */
    remove: (key: string) => {
      records.delete(key);
      if (current?.key === key) current.reading.abort();
      const index = waiting.findIndex((task) => task.key === key);
      if (index >= 0) waiting.splice(index, 1);
    },

    close: () => {
      waiting.length = 0;
      current?.reading.abort();
    },
  };
};

const toLayout = ({ pages, isScanned }: DocumentText): OcrResultLayout => ({
  text: pages.filter(Boolean).join("\n\n"),
  pages: pages.map((text, index) => ({
    page: index + 1,
    text,
    lines: text.split("\n").filter(Boolean),
    tokens: splitWords(text),
  })),
  // The application knows two sources: the local reader's recognition stands in for the second.
  source: isScanned ? "pp-structure-v3" : "pdf-native",
  isScanned,
});
