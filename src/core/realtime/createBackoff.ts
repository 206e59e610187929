const minDelayMs = 800;
const maxDelayMs = 8000;

/** The delay before reconnecting after a refusal: none at first, then doubling, and reset by a stable connection. */
export const createBackoff = () => {
  let nextDelay = 0;
  let connectedAt = Number.POSITIVE_INFINITY;
  return {
    noteConnection: () => {
      connectedAt = Date.now();
    },
    takeDelay: () => {
      const wasStable = Date.now() - connectedAt >= maxDelayMs;
      const delay = wasStable ? 0 : nextDelay;
      nextDelay = Math.min(Math.max(delay * 2, minDelayMs), maxDelayMs);
      connectedAt = Number.POSITIVE_INFINITY;
      return delay;
    },
  };
};
