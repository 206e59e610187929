import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createSaveQueue, whenSavesEnd } from "./createSaveQueue";

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  vi.spyOn(console, "error").mockImplementation(() => {});
});
afterEach(() => vi.useRealTimers());

/** Every save takes `duration`; those of the `refused` texts fail, once each. */
const setUp = ({ duration = 0, refused = [] as string[], resendsAtOnce = false }) => {
  const sent: string[] = [];
  const refusals = new Set(refused);
  const save = async ({ text }: { text: string }) => {
    sent.push(`${text}@${Date.now()}`);
    await new Promise((resolve) => setTimeout(resolve, duration));
    if (refusals.delete(text)) throw new Error("Refusé.");
  };
  const queue = createSaveQueue({ save, resendsAtOnce });
  const editAt = (edits: Record<number, string>) => {
    for (const [time, text] of Object.entries(edits)) setTimeout(() => queue.enqueue({ text }), Number(time));
  };
  return { ...queue, sent, editAt };
};

test.each<[string, Parameters<typeof setUp>[0], Record<number, string>, string[]]>([
  ["a burst of edits leaves as one request", {}, { 0: "a", 500: "b", 900: "c" }, ["c@1600"]],
  ["what is already saved is not sent again", {}, { 0: "a", 1000: "b", 1100: "a" }, ["a@700"]],
  ["an edit during a request leaves a pause after it", { duration: 3000 }, { 0: "a", 1000: "b" }, ["a@700", "b@4400"]],
  [
    "or right after it, for a letter",
    { duration: 800, resendsAtOnce: true },
    { 0: "a", 1000: "b" },
    ["a@700", "b@1500"],
  ],
  [
    "an undo during a slow save follows it",
    { duration: 3000 },
    { 0: "a", 4000: "b", 5700: "a" },
    ["a@700", "b@4700", "a@8400"],
  ],
  ["a failure is not retried by itself", { refused: ["a"] }, { 0: "a" }, ["a@700"]],
  [
    "an undo after a failure is sent, since the failed save may have been stored",
    { refused: ["b"] },
    { 0: "a", 1000: "b", 2000: "a" },
    ["a@700", "b@1700", "a@2700"],
  ],
])("%s", async (_, options, edits, expected) => {
  const { sent, editAt } = setUp(options);
  editAt(edits);
  await vi.runAllTimersAsync();
  expect(sent).toEqual(expected);
});

test("a flush waits for the running request and for the edit behind it, and so does the next page's load", async () => {
  const { sent, editAt, flush, status } = setUp({ duration: 3000 });
  editAt({ 0: "a", 800: "b" });
  await vi.advanceTimersByTimeAsync(1600);
  const ends = [flush(), whenSavesEnd()].map((end) => end.then(() => Date.now()));
  expect(status.get().isSaving).toBe(true);
  await vi.runAllTimersAsync();
  expect(await Promise.all(ends)).toEqual([6700, 6700]);
  expect(sent).toEqual(["a@700", "b@3700"]);
  expect(status.get()).toEqual({ isSaving: false, saveError: null });
});

test("a flush fails with its request, and the next one sends the newest edit", async () => {
  const { sent, enqueue, flush, status } = setUp({ duration: 100, refused: ["a"] });
  enqueue({ text: "a" });
  const failure = expect(flush()).rejects.toThrow("Refusé.");
  enqueue({ text: "b" });
  await vi.advanceTimersByTimeAsync(100);
  await failure;
  expect(status.get()).toEqual({ isSaving: false, saveError: "Refusé." });

  await Promise.all([flush(), vi.runAllTimersAsync()]);
  expect(sent).toEqual(["a@0", "b@100"]);
  expect(status.get().saveError).toBeNull();
});
