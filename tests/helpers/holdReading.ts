import { readDocument } from "@platform/reading/readDocument";
import { onTestFinished, vi } from "vitest";

/** The platform's next reading waits until the returned function is called. The test spies on `readDocument`'s module. */
export const holdReading = () => {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  vi.mocked(readDocument).mockImplementationOnce((...reading) => released.then(() => readDocument(...reading)));
  onTestFinished(() => release());
  return release;
};
