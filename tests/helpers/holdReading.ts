import * as jobs from "@platform/reading/runInChildProcess";
import { onTestFinished, vi } from "vitest";

/** The platform's next reading waits until the returned function is called. */
export const holdReading = () => {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const { runInChildProcess } = jobs;
  vi.spyOn(jobs, "runInChildProcess").mockImplementationOnce((...job) =>
    released.then(() => runInChildProcess(...job)),
  );
  onTestFinished(() => release());
  return release;
};
