import { fork } from "node:child_process";
import { Refusal } from "@platform/core/refusal";
import type { JobMessage, JobResult, Jobs } from "./childProcess";
import { tookTooLong, unpacksTooLarge } from "./refusals";

/** A job that lasts longer is ended. */
export const timeLimits: Record<keyof Jobs, number> = {
  readSpreadsheet: 30_000,
  readCv: 3 * 60_000,
  // Recognition takes some ten seconds for a full page, and a contract may have a hundred.
  readLayout: 30 * 60_000,
  writeWordFile: 30_000,
};

/** The next ones wait. */
const mostAtOnce = 4;
const waiting: (() => void)[] = [];
let runningCount = 0;

export type JobOptions = {
  /** The share that is done, from 0 to 1. */
  onProgress?: (share: number) => void;
  /** Ends the job, which then rejects. */
  signal?: AbortSignal;
};

/**
 * Runs one of the `jobs` of `childProcess.ts`. A file of a few kilobytes can keep its reader busy for minutes or fill the
 * memory; there it can be ended, and the platform answers meanwhile. Rejects with a `Refusal` that says what is wrong.
 */
export const runInChildProcess = async <Name extends keyof Jobs>(
  name: Name,
  input: Parameters<Jobs[Name]>[0],
  options: JobOptions = {},
): Promise<JobResult<Name>> => {
  if (runningCount === mostAtOnce) await new Promise<void>((start) => waiting.push(start));
  else runningCount += 1;
  try {
    return await runJob<JobResult<Name>>({ name, input }, timeLimits[name], options);
  } finally {
    const startNext = waiting.shift();
    if (startNext) startNext();
    else runningCount -= 1;
  }
};

const runJob = <Result>(job: object, timeout: number, { signal, onProgress }: JobOptions) =>
  new Promise<Result>((resolve, reject) => {
    const entry = new URL("./childProcess.ts", import.meta.url);
    const child = fork(entry, { execArgv: ["--import", "tsx"], serialization: "advanced", timeout, signal });
    const fail = (reason: unknown) => {
      // Its last messages can arrive after its end.
      child.removeAllListeners("message");
      reject(reason);
    };
    child.on("message", (message: JobMessage<Result>) => {
      if ("progress" in message) return onProgress?.(message.progress);
      if ("result" in message) resolve(message.result);
      else reject(new Refusal(...message.refusal));
      child.kill();
    });
    child.on("error", fail);
    child.on("exit", (code, endedBy) => {
      if (endedBy === "SIGTERM") fail(tookTooLong());
      // It filled the memory, and was ended by its own watch or by the system.
      else if (endedBy) fail(unpacksTooLarge());
      else fail(new Error(`A child process ended with code ${code}.`));
    });
    // With a callback, a process that ends before it has the whole job is no `error`: its `exit` says more.
    child.send(job, () => {});
  });
