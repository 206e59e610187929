import { fork } from "node:child_process";
import { createTurns, type Owner } from "@platform/core/createTurns";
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

/** A job that is busy for so long without a sign is ended too: one page of a hostile PDF can be work for minutes. */
const silenceLimitMs = 30_000;

/** Of these, the queues of documents take three at the most. */
const takeTurn = createTurns(5);

export type JobOptions = {
  /** Another job of the same kind waits for the end of this one. */
  owner: Owner;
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
  { owner, ...options }: JobOptions,
) => {
  const run = () => runJob<JobResult<Name>>({ name, input }, timeLimits[name], options);
  return takeTurn(`${name} ${owner}`, run, options.signal);
};

const runJob = <Result>(job: object, timeout: number, { signal, onProgress }: Omit<JobOptions, "owner">) =>
  new Promise<Result>((resolve, reject) => {
    const entry = new URL("./childProcess.ts", import.meta.url);
    const child = fork(entry, { execArgv: ["--import", "tsx"], serialization: "advanced", timeout, signal });
    const silence = setTimeout(() => child.kill(), silenceLimitMs);
    const fail = (reason: unknown) => {
      // Its last messages can arrive after its end.
      child.removeAllListeners("message");
      reject(reason);
    };
    child.on("message", (message: JobMessage<Result>) => {
      silence.refresh();
      if ("isAlive" in message) return;
      if ("progress" in message) return onProgress?.(message.progress);
      if ("result" in message) resolve(message.result);
      else reject(new Refusal(...message.refusal));
      child.kill();
    });
    child.on("error", fail);
    child.on("exit", (code, endedBy) => {
      clearTimeout(silence);
      if (endedBy === "SIGTERM") fail(tookTooLong());
      // It filled the memory, and was ended by its own watch or by the system.
      else if (endedBy) fail(unpacksTooLarge());
      else fail(new Error(`A child process ended with code ${code}.`));
    });
    // With a callback, a process that ends before it has the whole job is no `error`: its `exit` says more.
    child.send(job, () => {});
  });
