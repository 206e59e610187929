/*
 * Checks that two places are shared fairly among three owners and that an aborted job is skipped.
 * Each job stays open until the test calls its function in `ends`, so `begun` shows who was let in
 * and when.
 */
import { expect, test } from "vitest";
import { createTurns } from "./createTurns";

test("who sends many jobs waits for their own, and those that nobody waits for any more aren’t begun", async () => {
  const takeTurn = createTurns(2);
  const begun: string[] = [];
  const ends = new Map<string, () => void>();
  const send = (owner: string, job: string, signal?: AbortSignal) =>
    takeTurn(
      owner,
      () => {
        begun.push(job);
        return new Promise<void>((end) => ends.set(job, end));
      },
      signal,
    );

  const sender = new AbortController();
  const first = send("a", "a1");
  const left = send("a", "a2", sender.signal);
  void send("a", "a3");
  void send("b", "b1");
  void send("c", "c1");
  await Promise.resolve();
  expect(begun).toEqual(["a1", "b1"]);

  sender.abort();
  ends.get("a1")?.();
  await first;
  // Once a1 ends, the jobs of its owner move behind c1, though they were sent earlier.
  await expect.poll(() => begun).toEqual(["a1", "b1", "c1"]);
  ends.get("b1")?.();
  await expect(left).rejects.toThrow("aborted");
  await expect.poll(() => begun).toEqual(["a1", "b1", "c1", "a3"]);
});
