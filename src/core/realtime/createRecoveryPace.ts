const shortestDelay = 800;
const longestDelay = 8000;

/** How long to wait after the server refused or closed the connection: not at all, then ever longer, until one holds. */
export const createRecoveryPace = () => {
  let nextDelay = 0;
  let connectedAt = Number.POSITIVE_INFINITY;
  return {
    noteConnection: () => {
      connectedAt = Date.now();
    },
    takeDelay: () => {
      const hasHeld = Date.now() - connectedAt >= longestDelay;
      const delay = hasHeld ? 0 : nextDelay;
      nextDelay = Math.min(Math.max(delay * 2, shortestDelay), longestDelay);
      connectedAt = Number.POSITIVE_INFINITY;
      return delay;
    },
  };
};
