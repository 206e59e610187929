/*
 * Checks that the tracker ends in the right state however the upload's answer, the events, the
 * reads and the connection changes interleave. The start helper submits a document to a fake API
 * whose promises stay pending until the test answers them, which puts the order of arrival in the
 * test's hands. Fake timers make the retry delays exact. Each test then compares the tracker's
 * state, the pending requests and the remaining timers with what is expected.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ApiNetworkError } from "@/core/records/apiErrors";
import type { OcrDocumentJob, OcrJob, OcrResultLayout } from "../records/ocrJob";
import { createOcrTracker } from "./createOcrTracker";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const file = new File(["%PDF-"], "bail.pdf");
const layout: OcrResultLayout = { text: "Bail", pages: [], source: "pdf-native", isScanned: false };
const done = { result: layout, activeJobId: null, error: null, notice: "Extraction OCR terminée." };
const offline = new ApiNetworkError(null);

/** A submitted job whose upload and reads are answered by the test. */
const start = () => {
  // One entry for each unanswered request, oldest first. An empty list therefore means that
  // nothing is under way.
  const uploads: ((answer: OcrJob | Error) => void)[] = [];
  const reads: ((answer: OcrDocumentJob | Error) => void)[] = [];
  const hold = <Answer>(pending: ((answer: Answer | Error) => void)[]) =>
    new Promise<Answer>((resolve, reject) => {
      // An Error rejects the request and any other value resolves it, so one function can play
      // both success and failure.
      pending.push((answer) => (answer instanceof Error ? reject(answer) : resolve(answer)));
    });
  const tracker = createOcrTracker({ enqueueDocument: () => hold(uploads), documentJob: () => hold(reads) });
  // Needed before submit, which refuses to send while disconnected.
  tracker.setConnected(true);
  // Not awaited, since it settles only once the test has answered the upload.
  void tracker.actions.submit(file, "fr", "text");

  // Already set at this point: submit runs synchronously up to its first await, after it has
  // stored the new id.
  const jobId = tracker.get().activeJobId ?? "";
  const job = (state: OcrJob["state"], changes: Partial<OcrJob> = {}): OcrJob => ({
    ...{ jobId, state, profile: "text", progress: 40, filename: file.name, resultAvailable: false },
    ...{ queuePosition: null, queueTotal: null, failedReason: null, ...changes },
  });
  const answer = async <Answer>(pending: ((answer: Answer) => void)[], value: Answer) => {
    // Fails at once when the tracker has not made the request that the step expects to answer.
    (pending.shift() ?? expect.fail("No request is under way"))(value);
    // Advancing by 0 ms lets pending promise callbacks run, so a follow-up read is already queued
    // when the step ends. The retry timers, of at least 1000 ms, do not fire.
    await vi.advanceTimersByTimeAsync(0);
  };
  return {
    tracker,
    job,
    uploads,
    reads,
    answerUpload: (value: OcrJob | Error) => answer(uploads, value),
    answerRead: (value: OcrDocumentJob | Error) => answer(reads, value),
    giveResult: () => answer(reads, { job: job("completed"), result: { layout } }),
  };
};

test.for([
  ["event", "result", "upload"],
  ["event", "upload", "result"],
  ["upload", "event", "result"],
  ["upload", "event", "event", "result", "event"],
  ["event", "lostUpload", "result"],
  ["completedUpload", "result"],
  ["upload", "reconnect", "result"],
  ["reconnect", "upload", "result"],
  ["upload", "reconnect", "event", "olderRead", "result"],
  ["upload", "reconnect", "event", "failedRead", "result"],
  ["upload", "event", "olderRead", "wait", "result"],
  ["upload", "event", "failedRead", "wait", "result"],
  ["upload", "event", "disconnect", "failedRead", "wait", "reconnect", "result"],
] as const)("the result arrives once, whatever the order (%#)", async (order) => {
  // In ["reconnect", "upload", "result"] the reconnection finds no record yet, so its read is
  // postponed until the upload is answered. In ["upload", "event", "olderRead", "wait", "result"]
  // the read says "active" after the event said "completed", so it counts as a failed attempt and
  // is repeated after 1000 ms.
  const { tracker, job, reads, answerUpload, answerRead, giveResult } = start();
  const states: string[] = [];
  // Records the state at each change, so that a brief step back from "completed" is caught even if
  // the end state is right.
  tracker.subscribe(() => states.push(tracker.get().queueJob?.state ?? ""));
  const steps = {
    upload: () => answerUpload(job("waiting")),
    completedUpload: () => answerUpload(job("completed")),
    lostUpload: () => answerUpload(offline),
    event: () => tracker.receive(job("completed")),
    result: giveResult,
    olderRead: () => answerRead({ job: job("active") }),
    failedRead: () => answerRead(offline),
    disconnect: () => tracker.setConnected(false),
    reconnect: () => tracker.setConnected(true),
    // Longer than all the retry delays together, which add up to 15 seconds.
    wait: () => vi.advanceTimersByTimeAsync(60_000),
  };
  for (const step of order) await steps[step]();
  // Gives a leftover timer the time to fire, so that an unwanted extra read would show up in reads
  // below.
  await steps.wait();

  expect(tracker.get()).toMatchObject({ ...done, queueJob: { state: "completed", progress: 100 } });
  expect(reads).toEqual([]);
  // From the first "completed" on, no late answer may put the job back to a running state.
  expect(new Set(states.slice(states.indexOf("completed")))).toEqual(new Set(["completed"]));
});

test("a read that keeps failing is repeated after growing delays, then frees the page", async () => {
  const { tracker, job, reads, answerUpload, answerRead } = start();
  await answerUpload(job("active"));
  tracker.receive(job("completed"));
  // The completion event starts the first read. Its failure and the next three each schedule
  // another, which makes five reads in all.
  for (const delay of [1000, 2000, 4000, 8000]) {
    await answerRead(offline);
    // Stops 1 ms short of the delay to prove that the read does not come early. The last
    // millisecond then releases it.
    await vi.advanceTimersByTimeAsync(delay - 1);
    expect(reads).toEqual([]);
    expect(tracker.get()).toMatchObject({ activeJobId: job("active").jobId, error: offline.message });
    await vi.advanceTimersByTimeAsync(1);
  }
  // The fifth failure finds no delay left, so the job is given up and its last error stays on
  // display.
  await answerRead(offline);
  expect(tracker.get()).toMatchObject({ activeJobId: null, error: offline.message });
  expect(vi.getTimerCount()).toBe(0);
});

test("a running job is read once after a reconnection, and never polled", async () => {
  const { tracker, job, answerUpload, answerRead } = start();
  await answerUpload(job("waiting"));
  // Connecting again stands for a reconnection and triggers a read, as the job already has a
  // record.
  tracker.setConnected(true);
  await answerRead({ job: job("waiting", { queuePosition: 2 }) });
  expect(tracker.get().queueJob?.queuePosition).toBe(2);
  // With no timer left, nothing can read the job again until an event or another connection.
  expect(vi.getTimerCount()).toBe(0);
});

type Ending = (run: ReturnType<typeof start>) => unknown;

// Covers a refused upload, a failure known from the upload's answer or from an event, and a
// completed job with a missing or malformed result. None of these is retried.
test.for<[string, Ending]>([
  ["Ce fichier est vide.", ({ answerUpload }) => answerUpload(new Error("Ce fichier est vide."))],
  ["Le job OCR a échoué.", ({ answerUpload, job }) => answerUpload(job("failed"))],
  ["Illisible.", ({ tracker, job }) => tracker.receive(job("failed", { failedReason: "Illisible." }))],
  [
    "Le job OCR est terminé mais son résultat est indisponible.",
    ({ tracker, job, answerRead }) => {
      tracker.receive(job("completed"));
      return answerRead({ job: job("completed") });
    },
  ],
  [
    "Résultat OCR sans layout valide.",
    ({ tracker, job, answerRead }) => {
      tracker.receive(job("completed"));
      // JSON.parse returns any, which lets a layout without pages through the type check.
      return answerRead({ job: job("completed"), result: JSON.parse('{ "layout": { "text": "Bail" } }') });
    },
  ],
])("the page is free after “%s”", async ([error, end]) => {
  const run = start();
  await end(run);
  expect(run.tracker.get()).toMatchObject({ activeJobId: null, result: null, notice: null, error });
});

test("another job's event, a second document and a reset leave the job alone", async () => {
  const { tracker, job, uploads, reads } = start();
  const sending = tracker.get();
  tracker.receive(job("completed", { jobId: "another" }));
  // The same object, not just an equal one: the foreign event must not write to the store at all.
  expect(tracker.get()).toBe(sending);
  await tracker.actions.submit(file, "fr", "text");
  expect(tracker.get()).toEqual({ ...sending, error: "Un job OCR est déjà en cours." });
  tracker.actions.reset();
  expect(tracker.get()).toEqual({ ...sending, error: "Impossible de réinitialiser pendant un job OCR en cours." });
  // The refused second document sent no upload, and the foreign event started no read.
  expect([uploads.length, reads.length]).toEqual([1, 0]);
});

test("nothing is sent without the realtime channel", async () => {
  const api = { enqueueDocument: vi.fn(), documentJob: vi.fn() };
  // A new tracker counts as disconnected until setConnected(true) is called.
  const tracker = createOcrTracker(api);
  await tracker.actions.submit(file, "fr", "text");
  expect(tracker.get().error).toBe("Socket.IO doit être connecté avant de lancer l’OCR.");
  expect(api.enqueueDocument).not.toHaveBeenCalled();
});
