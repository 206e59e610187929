/** A workspace or a network address, for which a job is done. */
export type Owner = string | number;

/** Sorts the jobs that wait, so that those of the owner whose turn it was come last. */
export const othersFirst = (owner: Owner) => (first: { owner: Owner }, second: { owner: Owner }) =>
  Number(first.owner === owner) - Number(second.owner === owner);

/** Runs a few jobs at once, and one for each owner: whoever sends many waits for their own. */
export const createTurns = (mostAtOnce: number) => {
  const running = new Set<Owner>();
  const waiting: { owner: Owner; start: () => void }[] = [];

  const startNext = () => {
    const index = running.size < mostAtOnce ? waiting.findIndex(({ owner }) => !running.has(owner)) : -1;
    for (const { owner, start } of index < 0 ? [] : waiting.splice(index, 1)) {
      running.add(owner);
      start();
    }
  };

  /** With a `signal` that was aborted meanwhile, the job isn't begun. */
  return async <Result>(owner: Owner, run: () => Promise<Result>, signal?: AbortSignal) => {
    await new Promise<void>((start) => {
      waiting.push({ owner, start });
      startNext();
    });
    try {
      signal?.throwIfAborted();
      return await run();
    } finally {
      running.delete(owner);
      waiting.sort(othersFirst(owner));
      startNext();
    }
  };
};
