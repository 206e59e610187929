/*
 * Drives the turn-taking with jobs that end only on command, so that the order in which they begin
 * can be read. The list of jobs belongs to the module and outlives a test, so each test ends every
 * job that it started.
 */
import { expect, test, vi } from "vitest";
import { takeTurn } from "./takeTurn";

const start = () => {
  const begun: string[] = [];
  const ends = new Map<string, () => void>();
  const send = (owner: number | string, job: string, signal = new AbortController().signal, onPlace = () => {}) =>
    takeTurn("test", { owner, signal, onPlace }, () => {
      begun.push(job);
      return new Promise<void>((end) => ends.set(job, end));
    });
  return { begun, send, end: (job: string) => ends.get(job)?.() };
};

test("who sends many jobs waits for their own, and nobody else does", async () => {
  const { begun, send, end } = start();
  const place = vi.fn();
  void send(1, "a1");
  void send(1, "a2", undefined, place);
  for (const [index, job] of ["b", "c", "d"].entries()) void send(index + 2, job);
  void send("127.0.0.1", "stranger");
  // Numbers and texts as owners form separate lines: three members fill theirs while the stranger
  // starts at once. The second job of owner 1 leads the waiting "d".
  expect(begun).toEqual(["a1", "b", "c", "stranger"]);
  expect(place).toHaveBeenLastCalledWith(1, 2);

  for (const [job, next] of [
    ["a1", "d"],
    ["b", "a2"],
  ] as const) {
    end(job);
    await expect.poll(() => begun.at(-1)).toBe(next);
  }
  for (const job of ["c", "d", "a2", "stranger"]) end(job);
});

// One job runs and ten wait, so the twelfth call throws at once. The abort leaves nine waiting,
// which makes room for "last".
test("an eleventh waiting job is refused, until one that nobody waits for any more has left", async () => {
  const { begun, send, end } = start();
  const sender = new AbortController();
  const jobs = Array.from({ length: 11 }, (_, index) => send(1, `${index}`, index === 5 ? sender.signal : undefined));
  expect(() => send(1, "refused")).toThrow("Trop de vos demandes");
  sender.abort();
  await expect(jobs[5]).rejects.toThrow("aborted");
  jobs.push(send(1, "last"));
  for (const job of ["0", "1", "2", "3", "4", "6", "7", "8", "9", "10", "last"]) {
    await expect.poll(() => begun.at(-1)).toBe(job);
    end(job);
  }
});
