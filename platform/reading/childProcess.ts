import { Worker } from "node:worker_threads";
import { Refusal } from "@platform/core/refusal";
import type { SpreadsheetInput } from "../areas/business/import/readSpreadsheet";
import type { CvUpload } from "../areas/documents/import/readCv";

type Report = (share: number) => void;

/** What `runInChildProcess` can run. Each is imported when it is called, since a process does one only. */
const jobs = {
  readSpreadsheet: async (input: SpreadsheetInput) =>
    (await import("../areas/business/import/readSpreadsheet")).readSpreadsheet(input),
  readCv: async (upload: CvUpload, report: Report) =>
    (await import("../areas/documents/import/readCv")).readCv(upload, report),
  readLayout: async (content: Buffer, report: Report) =>
    (await import("../areas/ocr/readLayout")).readLayout(content, report),
  writeWordFile: async (pages: string[]) => (await import("../areas/ocr/writeWordFile")).writeWordFile(pages),
};

export type Jobs = typeof jobs;
export type JobResult<Name extends keyof Jobs> = Awaited<ReturnType<Jobs[Name]>>;
export type JobMessage<Result> =
  { isAlive: true } | { progress: number } | { result: Result } | { refusal: ConstructorParameters<typeof Refusal> };

/** Recognition takes 1.9 GB for a photo of 108 megapixels. */
const mostMemory = 2_500_000_000;

/** Ends this process when a file fills the memory, or the platform has gone; in a thread, since the job keeps this one busy. */
const watchProcess = (platformId: number) =>
  new Worker(
    `setInterval(() => {
      const isNeeded = process.memoryUsage.rss() < ${mostMemory} && process.ppid === ${platformId};
      if (!isNeeded) process.kill(process.pid, "SIGKILL");
    }, 100)`,
    { eval: true },
  ).unref();

const send = (message: JobMessage<unknown>) => process.send?.(message);

// A listener that stays keeps the process until the platform has the result, and ends it.
process.on("message", async ({ name, input }: { name: keyof Jobs; input: never }) => {
  watchProcess(process.ppid);
  setInterval(() => send({ isAlive: true }), 1000);
  try {
    send({ result: await jobs[name](input, (progress) => send({ progress })) });
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    const { status, code, message, extras } = error;
    send({ refusal: [status, code, message, extras] });
  }
});
