import { toRefusal } from "@platform/core/http/answers";
import type { Turn } from "@platform/core/takeTurn";
import type { OcrJob } from "@/modules/ocr/records/ocrJob";
import type { JobResult, Jobs } from "./childProcess";
import { runInChildProcess } from "./runInChildProcess";

/** What changes of a job until its document is read. */
type JobState = Omit<OcrJob, "jobId" | "profile" | "filename">;

export const newJobState: JobState = {
  state: "waiting",
  progress: 0,
  queuePosition: null,
  queueTotal: null,
  failedReason: null,
  resultAvailable: false,
};

/** Reads a document in its turn, and tells each change of its job, until the signal of the turn aborts. */
export const readAsJob = <Name extends "readCv" | "readLayout">(
  name: Name,
  input: Parameters<Jobs[Name]>[0],
  turn: Turn,
  onChange: (changes: Partial<JobState>, result?: JobResult<Name>) => void,
) => {
  let told = -1;
  const onPlace = (queuePosition: number, queueTotal: number) => onChange({ queuePosition, queueTotal });
  const onProgress = (share: number) => {
    const progress = Math.floor(share * 100);
    if (progress <= told) return;
    told = progress;
    onChange({ state: "active", progress, queuePosition: null, queueTotal: null });
  };
  runInChildProcess(name, input, { ...turn, onPlace, onProgress })
    .then((result) => onChange({ state: "completed", progress: 100, resultAvailable: true }, result))
    .catch((error) => {
      if (!turn.signal.aborted) onChange({ state: "failed", failedReason: toRefusal(error).message });
    });
};
