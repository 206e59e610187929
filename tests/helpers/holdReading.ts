import * as reader from "@platform/reading/readDocument";
import { onTestFinished, vi } from "vitest";

/** The platform's next reading waits until the returned function is called. */
export const holdReading = () => {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const { readDocument } = reader;
  vi.spyOn(reader, "readDocument").mockImplementationOnce((...reading) =>
    released.then(() => readDocument(...reading)),
  );
  onTestFinished(() => release());
  return release;
};
