/*
 * Runs reading tasks one after the other and reports each change of a job to whoever added it. A
 * task waits in a list until `runNext` takes it, and `current` holds the one being read, so at
 * most one runs. Each end starts the next, after the list is reordered by owner. The record in the
 * map and the one in the task are the same object, so `get` sees every change.
 */
import { type Owner, othersFirst } from "@platform/core/createTurns";
import { toRefusal } from "@platform/core/http/answers";
import type { JobOptions } from "@platform/reading/runInChildProcess";
import type { OcrJob } from "@/modules/ocr/records/ocrJob";

const resultLifeMs = 60 * 60_000;

type Task<Result> = {
  key: string;
  owner: Owner;
  record: { job: OcrJob; result?: Result };
  read: (options: JobOptions) => Promise<Result>;
  onChange: (job: OcrJob, result?: Result) => void;
};

/**
 * Reads documents one at a time, and one of each owner before the next one of the same. Jobs are in memory only, and
 * forgotten an hour after their end.
 */
export const createOcrQueue = <Result>() => {
  const records = new Map<string, Task<Result>["record"]>();
  const waiting: Task<Result>[] = [];
  let current: { key: string; owner: Owner; reading: AbortController } | null = null;

  // Outside `run`, where it would keep the whole document in memory until then.
  const forget = (key: string) => records.delete(key);

  // Puts a new job object into the same record, so a job already handed to a listener doesn't
  // change afterwards.
  const change = ({ record, onChange }: Task<Result>, changes: Partial<OcrJob>) => {
    record.job = { ...record.job, ...changes };
    onChange(record.job, record.result);
  };

  const announcePlaces = () => {
    for (const [index, task] of waiting.entries())
      change(task, { queuePosition: index + 1, queueTotal: waiting.length });
  };

  const run = async (task: Task<Result>, signal: AbortSignal) => {
    const { key, owner, record, read } = task;
    const onProgress = (share: number) => {
      const progress = Math.floor(share * 100);
      // Reports whole percentages, and only when they rise: 0.421 announces 42, then 0.428
      // announces nothing.
      if (progress > record.job.progress) change(task, { progress });
    };
    change(task, { state: "active", queuePosition: null, queueTotal: null });
    try {
      record.result = await read({ owner, onProgress, signal });
      change(task, { state: "completed", progress: 100, resultAvailable: true });
    } catch (error) {
      // Whoever aborted has already removed the job or is closing the queue, so there is nothing
      // to announce and no forgetting to plan.
      if (signal.aborted) return;
      change(task, { state: "failed", failedReason: toRefusal(error).message });
    }
    // `unref` lets the process exit without waiting out the hour.
    setTimeout(forget, resultLifeMs, key).unref();
  };

  const runNext = async () => {
    // While a job is being read, this takes nothing and the call only announces places again. That
    // is why `add` may call it at any time.
    const task = current ? undefined : waiting.shift();
    announcePlaces();
    if (!task) return;
    current = { key: task.key, owner: task.owner, reading: new AbortController() };
    await run(task, current.reading.signal);
    current = null;
    // The sort is stable, so jobs that the comparison ranks equal keep their order of arrival.
    waiting.sort(othersFirst(task.owner));
    void runNext();
  };

  const countOf = (owner: Owner) => [current, ...waiting].filter((task) => task?.owner === owner).length;

  return {
    get: (key: string) => records.get(key),

    /** How many documents this owner has in the queue. */
    countOf,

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
      // Runs synchronously up to the first await: on an idle queue, the job is already "active"
      // when `add` returns.
      void runNext();
      return record;
    },

    /** Forgets a job, and ends its reading. */
    remove: (key: string) => {
      records.delete(key);
      if (current?.key === key) current.reading.abort();
      const index = waiting.findIndex((task) => task.key === key);
      // Without the check, an index of -1 would make `splice` remove the last waiting job.
      if (index >= 0) waiting.splice(index, 1);
    },

    close: () => {
      // Emptied before the abort, so that the `runNext` that follows the aborted reading finds
      // nothing to start.
      waiting.length = 0;
      current?.reading.abort();
    },
  };
};
