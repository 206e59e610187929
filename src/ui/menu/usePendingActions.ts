import { useState } from "react";

const isThenable = (value: unknown): value is PromiseLike<unknown> =>
  typeof value === "object" && value !== null && "then" in value && typeof value.then === "function";

/** Runs named actions, and tells which of them are still at work: those can't be started again. */
export const usePendingActions = () => {
  const [pending, setPending] = useState<readonly string[]>([]);

  const run = (key: string, action: () => unknown) => {
    if (pending.includes(key)) return;
    const result = action();
    if (!isThenable(result)) return;
    setPending((keys) => [...keys, key]);
    // A failure is the caller's to report: it goes on from here.
    return Promise.resolve(result).finally(() => setPending((keys) => keys.filter((other) => other !== key)));
  };

  return { isPending: (key: string) => pending.includes(key), run };
};
