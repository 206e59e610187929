const pauseMs = 500;

/**
 * Watches for the keys that are lost while a field is closed. Its focus comes back once they have paused: the rest of a word
 * would be taken for all of it.
 */
export const watchKeys = () => {
  let lastKeyAt = Number.NEGATIVE_INFINITY;
  const note = ({ target }: KeyboardEvent) => {
    const isLost = target instanceof HTMLElement && !target.matches(":enabled") && !target.isContentEditable;
    if (isLost) lastKeyAt = performance.now();
  };
  window.addEventListener("keydown", note, { capture: true });
  const whenQuiet = (run: () => void) => {
    const left = lastKeyAt + pauseMs - performance.now();
    if (left > 0) setTimeout(() => whenQuiet(run), left);
    else run();
  };
  return { whenQuiet, stop: () => window.removeEventListener("keydown", note, { capture: true }) };
};
