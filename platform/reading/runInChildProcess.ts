import { fork } from "node:child_process";
import { Refusal } from "@platform/core/refusal";
import { type Turn, takeTurn } from "@platform/core/takeTurn";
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

/** Its signal ends a running job, too. */
export type JobOptions = Turn & {
  /** The share that is done, from 0 to 1. Called as soon as the job begins. */
  onProgress?: (share: number) => void;
};

/**
 * Runs one of the `jobs` of `childProcess.ts` in its turn. A file of a few kilobytes can keep its reader busy for minutes
 * or fill the memory; there it can be ended, and the platform answers meanwhile. Rejects with a `Refusal` that says what
 * is wrong.
 */
export const runInChildProcess = <Name extends keyof Jobs>(
  name: Name,
  input: Parameters<Jobs[Name]>[0],
  options: JobOptions,
) =>
  takeTurn(name, options, async () => {
    options.onProgress?.(0);
    return runJob<JobResult<Name>>({ name, input }, timeLimits[name], options);
  });

const runJob = <Result>(job: object, timeout: number, { signal, onProgress }: JobOptions) =>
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
