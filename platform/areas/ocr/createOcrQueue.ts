import { toRefusal } from "@platform/core/http/answers";
import type { JobOptions } from "@platform/reading/runInChildProcess";
import type { OcrJob } from "@/modules/ocr/records/ocrJob";

const resultLifeMs = 60 * 60_000;

type Task<Result> = {
  key: string;
  record: { job: OcrJob; result?: Result };
  read: (options: JobOptions) => Promise<Result>;
  onChange: (job: OcrJob, result?: Result) => void;
};

/** Reads documents one at a time. Jobs are in memory only, and forgotten an hour after their end. */
export const createOcrQueue = <Result>() => {
  const records = new Map<string, Task<Result>["record"]>();
  const waiting: Task<Result>[] = [];
  let current: { key: string; reading: AbortController } | null = null;

  const change = ({ record, onChange }: Task<Result>, changes: Partial<OcrJob>) => {
    record.job = { ...record.job, ...changes };
    onChange(record.job, record.result);
  };

  const announcePlaces = () => {
    for (const [index, task] of waiting.entries())
      change(task, { queuePosition: index + 1, queueTotal: waiting.length });
  };

  const run = async (task: Task<Result>, signal: AbortSignal) => {
    const { key, record, read } = task;
    const onProgress = (share: number) => {
      const progress = Math.floor(share * 100);
      if (progress > record.job.progress) change(task, { progress });
    };
    change(task, { state: "active", queuePosition: null, queueTotal: null });
    try {
      record.result = await read({ onProgress, signal });
      change(task, { state: "completed", progress: 100, resultAvailable: true });
    } catch (error) {
      if (signal.aborted) return;
      change(task, { state: "failed", failedReason: toRefusal(error).message });
    }
    setTimeout(() => records.delete(key), resultLifeMs).unref();
  };

  const runNext = async () => {
    const task = current ? undefined : waiting.shift();
    announcePlaces();
    if (!task) return;
    current = { key: task.key, reading: new AbortController() };
    await run(task, current.reading.signal);
    current = null;
    void runNext();
  };

  return {
    get: (key: string) => records.get(key),

    add: (
      key: string,
      draft: Pick<OcrJob, "jobId" | "profile" | "filename">,
      work: Omit<Task<Result>, "key" | "record">,
    ) => {
      const record: Task<Result>["record"] = {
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
