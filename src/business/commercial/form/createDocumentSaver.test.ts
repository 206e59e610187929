import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { buildAutosavePayload } from "../lines/savePayloads";
import { createDocumentSaver, type SaveProgress } from "./createDocumentSaver";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = vi.advanceTimersByTimeAsync;
const quote = (notes: string) =>
  buildAutosavePayload({ partnerId: null, validUntil: "", notes, lines: [] }, "MGA", "ventes", "2026-01-05");

/** Every write takes 3 s; those whose notes are "refused" or "lost" fail. */
const start = (storedNotes?: string) => {
  const writes: string[] = [];
  const reports: SaveProgress[] = [];
  const saver = createDocumentSaver({
    write: async (id, { notes }) => {
      writes.push(`${id === null ? "POST" : "PUT"} ${notes}`);
      await new Promise((done) => setTimeout(done, 3000));
      if (notes === "refused") throw new Error("Refusé.");
      if (notes === "lost") throw new ApiNetworkError(null, true);
      return { id: 7, status: "draft" };
    },
    onProgress: (progress) => reports.push(progress),
    onSaved: () => undefined,
  });
  if (storedNotes) saver.open(7, quote(storedNotes));
  const type = (notes: string, pause: number) => {
    saver.change(quote(notes));
    return wait(pause);
  };
  return { saver, type, writes, progress: () => reports.at(-1) };
};

test.each([
  { name: "a blank new document", typed: [" "], writes: [], state: "idle" },
  { name: "a stored document left as it is", stored: "A", typed: ["A"], writes: [] },
  { name: "keys in quick succession", typed: ["A", "AB", "ABC"], pause: 899, writes: ["POST ABC"] },
  { name: "keys during the creation", typed: ["A", "AB", "ABC"], writes: ["POST A", "PUT ABC"] },
  { name: "a change undone during its save", stored: "A", typed: ["AB", "A"], writes: ["PUT AB", "PUT A"] },
  { name: "a failure, not repeated by itself", typed: ["refused"], writes: ["POST refused"], state: "error" },
  {
    name: "a change after a failed creation",
    typed: ["refused", "B"],
    pause: 5000,
    writes: ["POST refused", "POST B"],
  },
  {
    name: "an undo after a failure that may have landed",
    stored: "A",
    typed: ["refused", "A"],
    writes: ["PUT refused", "PUT A"],
  },
])("$name", async ({ stored, typed, pause = 1200, writes, state = "saved" }) => {
  const form = start(stored);
  for (const notes of typed) await form.type(notes, pause);
  await wait(20_000);
  expect(form.writes).toEqual(writes);
  expect(form.progress()?.state).toBe(state);
});

test("the save before an action waits for the creation, and nothing is saved again after it", async () => {
  const { saver, type, writes } = start();
  await type("A", 1000);
  await type("AB", 0);
  const id = saver.saveNow(quote("final"), quote("AB"));
  saver.change(null);
  await wait(2000);
  expect(writes).toEqual(["POST A"]);
  await wait(5000);
  expect(await id).toBe(7);
  await type("AB", 5000);
  expect(writes).toEqual(["POST A", "PUT final"]);
});

test("leaving tries a failed save once more, and repeats none that succeeded", async () => {
  const { saver, type, writes } = start("A");
  for (const notes of ["AB", "refused"]) {
    await type(notes, 5000);
    saver.leave();
    await wait(5000);
  }
  expect(writes).toEqual(["PUT AB", "PUT refused", "PUT refused"]);
});

test("leaving doesn’t repeat a creation whose answer was lost", async () => {
  const { saver, type, writes } = start();
  await type("lost", 1000);
  saver.leave();
  await wait(10_000);
  expect(writes).toEqual(["POST lost"]);
});

test("leaving saves the waiting change at once", async () => {
  const { saver, type, writes } = start("A");
  await type("AB", 100);
  saver.leave();
  await wait(0);
  expect(writes).toEqual(["PUT AB"]);
});
