/** Longer than a hand-held scanner takes from one key to the next. */
const pauseMs = 100;
let lastKeyAt = Number.NEGATIVE_INFINITY;
const noteKey = () => {
  lastKeyAt = performance.now();
};
globalThis.window?.addEventListener("keydown", noteKey, { capture: true });

/**
 * Resolves once no code is being scanned. Its keys fall into some field, which then gets back what it held before: what a
 * form put in there meanwhile would be lost.
 */
export const whenNoCodeComes = async () => {
  const waitingTime = () => lastKeyAt + pauseMs - performance.now();
  while (waitingTime() > 0) await new Promise((resolve) => setTimeout(resolve, waitingTime()));
};
