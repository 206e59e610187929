/*
 * Runs the import machine against a hand-driven server: an `EventEmitter` plays the socket, a
 * `Map` plays the task store, and the API calls are spies. `openPage` builds a new machine over
 * the same storage, so a second call behaves like a reload or a return to the page. The tests send
 * events by hand, wait with `idle` for the promises to settle, then check the state, the storage
 * and the calls made. `beforeEach` empties the storage, so what one test keeps can't reach the
 * next.
 */
import { EventEmitter } from "node:events";
import { stubLocalStorage } from "@tests/helpers/components/stubLocalStorage";
import type { Socket } from "socket.io-client";
import { beforeEach, expect, test, vi } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { listLocalCvDrafts } from "../drafts/localCvDrafts";
import type { CvImportJob } from "../records/cvImportJob";
import { createCvImport } from "./createCvImport";
import * as api from "./cvImportApi";
import { fileNotKept, noImport } from "./cvImportTransitions";
import { taskStore } from "./taskStore";

// `spy` keeps the real implementations beneath the spies, so `TasmioImportJobApiError` still works
// with the `instanceof` test in `isRefusal`.
vi.mock("./cvImportApi", { spy: true });
vi.mock("./taskStore");

const key = "brevantil:tasmio-import:cv:user-1:v2";
const result = {
  kind: "cv",
  stepData: {},
  cvDocument: { content: { references: [{ entreprise: "Sava" }] }, render: {}, layout: {} },
};
const taskValues = new Map<string, unknown>();
/**
 * `setImmediate` fires after the pending promise callbacks have run, so a chain of mocked awaits
 * is finished when this resolves.
 */
const idle = () => new Promise((resolve) => setImmediate(resolve));

/**
 * The fields are filled in because `receiveJob` drops a job that doesn't match its schema.
 */
const jobOf = (jobId: string | null, state = "waiting") =>
  ({
    jobType: "importCv",
    jobId,
    state,
    progress: 0,
    queuePosition: null,
    queueTotal: null,
    createdAt: "",
    failedReason: null,
  }) as CvImportJob;

beforeEach(() => {
  // Must come before the mocks below, since it would wipe their implementations.
  vi.resetAllMocks();
  stubLocalStorage();
  taskValues.clear();
  vi.mocked(taskStore.keys).mockResolvedValue([]);
  vi.mocked(taskStore.read).mockImplementation(async (name) => taskValues.get(name));
  // `Map.set` returns the map, which is truthy, so the promise resolves to the name.
  vi.mocked(taskStore.write).mockImplementation(async (name, value) => taskValues.set(name, value) && name);
  vi.mocked(taskStore.remove).mockImplementation(async (name) => void taskValues.delete(name));
  // The job echoes the import id it was given; with another id, `receiveJob` would ignore it.
  vi.mocked(api.enqueueCvImportJob).mockImplementation(async (_espaceId, importId) => jobOf(importId));
  vi.mocked(api.saveImportedCv).mockResolvedValue(7);
  vi.mocked(api.deleteCvImportJob).mockResolvedValue(null);
  vi.mocked(api.notifyCvImportJob).mockResolvedValue(null);
});

/**
 * A null workspace takes the public road, where no socket is listened to.
 */
const openPage = async (espaceId: number | null = 1) => {
  if (espaceId) setActiveEspaceId(espaceId);
  const machine = createCvImport({ kind: "cv", scope: "user-1", espaceId });
  const server = new EventEmitter();
  const [ask, openEditor] = [vi.fn(), vi.fn()];
  // `emit` is a bare spy, so no request gets an answer by itself. A test answers by calling the
  // acknowledgement, the third argument of the recorded call.
  const socket = { connected: true, emit: ask, on: server.on.bind(server), off: server.off.bind(server) };
  const leave = machine.open(openEditor);
  if (espaceId) machine.listen(socket as unknown as Socket);
  // Lets `restore` finish, so the state a test reads first is the restored one.
  await idle();
  return {
    ...machine.actions,
    get: machine.get,
    ask,
    openEditor,
    leave,
    server,
    start: () => {
      machine.actions.selectFile(new File(["%PDF"], "cv.pdf"));
      return machine.actions.launch();
    },
    // The id is read at the time of the call, so the event matches whichever import is current.
    sendJob: (state: string) => server.emit("ocr:job:update", jobOf(machine.get().importId, state)),
    sendResult: (event: object = { result }) => {
      server.emit("tasmio:import:result", { importId: machine.get().importId, ...event });
      return idle();
    },
  };
};

test("doubled results, and a page left and opened again during the creation, make one document", async () => {
  let answer = (_id: number) => {};
  // Keeps the creation pending until `answer(7)`, which leaves time to send the result twice and
  // to change pages.
  vi.mocked(api.saveImportedCv).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const first = await openPage();
  await first.start();
  await first.sendResult();
  await first.sendResult();
  first.leave();
  // The new machine finds the kept result and starts a creation for the same import id, yet a
  // single `saveImportedCv` call is expected.
  const second = await openPage();
  answer(7);
  await idle();

  expect(api.saveImportedCv).toHaveBeenCalledOnce();
  expect(vi.mocked(api.saveImportedCv).mock.lastCall?.[1].content.references).toMatchObject([{ espace: "Sava" }]);
  // The first machine's page is gone when the answer comes, so the second one alone opens the
  // editor.
  expect(first.openEditor).not.toHaveBeenCalled();
  expect(second.openEditor).toHaveBeenCalledWith("/espace/tasmio/assistant-cv/infos?id=7");
  expect([localStorage.getItem(`${key}:state`), taskValues.size]).toEqual([null, 0]);
});

test("a failed creation waits for its own workspace, and a failed clean-up doesn't hide the document", async () => {
  // A plain error, not an `ApiNetworkError`, so the failure itself is stored and comes back on the
  // next visit.
  vi.mocked(api.saveImportedCv).mockRejectedValueOnce(new Error("Hors ligne."));
  const first = await openPage();
  await first.start();
  await first.sendResult();
  first.leave();
  const stored = localStorage.getItem(`${key}:state`);

  const elsewhere = await openPage(2);
  // Choosing a file sets no import id, so workspace 2 may not overwrite what workspace 1 stored.
  elsewhere.selectFile(new File([], "autre.pdf"));
  expect(elsewhere.get()).toMatchObject({ importId: null, failureKind: null });
  expect([localStorage.getItem(`${key}:state`), elsewhere.ask.mock.calls]).toEqual([stored, []]);
  elsewhere.leave();

  const back = await openPage();
  expect(back.get()).toMatchObject({ failureKind: "finalization", error: "Hors ligne." });
  vi.mocked(taskStore.remove).mockRejectedValue(new Error("Bloqué."));
  // The result was kept, so this retry repeats the creation without a new upload. The clean-up
  // then fails, and the editor must open all the same.
  await back.retry();
  expect(back.openEditor).toHaveBeenCalledOnce();
  expect(vi.mocked(api.saveImportedCv).mock.calls.map(([espaceId]) => espaceId)).toEqual([1, 1]);
});

// The 413 is a refusal, so its own text is shown at the end. The plain error proves nothing about
// the file, so the expiry text replaces it.
test.for([
  [new api.TasmioImportJobApiError("Trop lourd.", 413, null), /^Trop lourd\.$/, "Le fichier a été refusé."],
  [new Error("Réseau coupé."), /^Le suivi du traitement a expiré/, "Ce traitement n’est plus disponible côté serveur."],
] as const)("an upload that failed with %s, and that the server doesn't know", async ([error, shown, stage]) => {
  vi.mocked(api.enqueueCvImportJob).mockRejectedValue(error);
  const page = await openPage();
  await page.start();
  // No failure yet: the machine first asks the server whether it has the job.
  expect(page.get().failureKind).toBeNull();
  page.ask.mock.lastCall?.[2]({ ok: false, errorCode: "jobNotFound" });
  expect(page.get()).toMatchObject({
    importId: null,
    failureKind: "upload",
    stage,
    error: expect.stringMatching(shown),
  });
});

test("the state is asked for again once a failed job is taken up, and by the retry after a wrong result", async () => {
  const page = await openPage();
  await page.start();
  page.sendJob("failed");
  page.server.emit("connect");
  // The one request dates from the upload. A failed job is no longer followed, so the reconnection
  // adds none.
  expect([page.get().failureKind, page.ask.mock.calls.length]).toEqual(["job", 1]);
  page.sendJob("active");
  page.server.emit("connect");
  // The "active" event resumes the following, so this reconnection makes the second request.
  expect([page.get().failureKind, page.ask.mock.calls.length]).toEqual([null, 2]);

  // A letter sent to a CV import is rejected as a synchronization failure, which the later
  // "completed" event must not hide.
  await page.sendResult({ result: { kind: "lettre", contenu: {} } });
  page.sendJob("completed");
  expect(page.get().failureKind).toBe("synchronization");
  await page.retry();
  expect(page.ask).toHaveBeenCalledTimes(3);
});

test("the page creates nothing that the server creates, even when the answer to “notify” was lost", async () => {
  const page = await openPage();
  await page.start();
  await page.notifyWhenDone();
  page.leave();
  const reloaded = await openPage();
  expect(reloaded.get()).toMatchObject({ isResumed: true, isProgressHidden: true });
  await reloaded.sendResult();

  vi.mocked(api.notifyCvImportJob).mockRejectedValue(new Error("Réseau coupé."));
  await reloaded.start();
  await reloaded.notifyWhenDone();
  // The notify call failed, so the page doesn't know it is in the background. `documentCreated` on
  // the event is what stops it from making a second document.
  await reloaded.sendResult({ result, documentCreated: true });
  expect(reloaded.get()).toMatchObject(noImport);
  expect(api.saveImportedCv).not.toHaveBeenCalled();
});

const storeState = (changes: object) => {
  const state = { ...noImport, version: 2, scope: "user-1", kind: "cv", lang: "fr", importId: "a", fileName: "cv.pdf" };
  localStorage.setItem(`${key}:state`, JSON.stringify({ ...state, ...changes }));
};

// Each row gives the workspace, the changes to the stored state, the state expected back and the
// number of requests. Without a workspace, import "a" can't be followed, so the file is asked for
// again. A synchronization failure is resumed with one request. A progress of 101 discards the
// stored state whole, file name included.
test.for([
  [null, {}, { importId: null, failureKind: "upload", error: fileNotKept }, 0],
  [1, { importId: null }, { fileName: "cv.pdf", error: null }, 0],
  [1, { failureKind: "synchronization" }, { importId: "a", isResumed: true }, 1],
  [1, { error: "Le suivi du traitement a expiré." }, { importId: null, importStage: "failed" }, 0],
  [1, { progress: 101 }, { importId: null, fileName: null }, 0],
] as const)("in workspace %s, the stored %j comes back as %j", async ([espaceId, stored, expected, requests]) => {
  storeState(stored);
  const page = await openPage(espaceId);
  expect(page.get()).toMatchObject(expected);
  expect(page.ask).toHaveBeenCalledTimes(requests);
});

test("a kept result becomes a local draft on the public road", async () => {
  storeState({});
  // The kept result is enough for `restore` to create the draft, with no launch and no socket.
  taskValues.set(`${key}:result`, result);
  const { openEditor } = await openPage(null);
  expect(openEditor).toHaveBeenCalledWith(`/espace/tasmio/assistant-cv/infos?localId=${listLocalCvDrafts()[0]?.id}`);
});
