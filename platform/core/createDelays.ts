import type { AreaTools } from "./area";
import type { Services } from "./services";

export type After = ReturnType<typeof createDelays>;

/**
 * The time that a simulated device or outside service takes: `after(context, 1000, work)` runs `work` in a transaction
 * of its own, a second after the current one has committed. What still waits when the platform closes is dropped.
 */
export const createDelays = (onClose: AreaTools["onClose"]) => {
  const timers = new Set<NodeJS.Timeout>();
  onClose(() => timers.forEach(clearTimeout));

  return ({ store }: Pick<Services, "store">, delayMs: number, work: () => void) =>
    store.afterCommit(() => {
      const timer = setTimeout(() => {
        timers.delete(timer);
        try {
          store.transaction(work);
        } catch (error) {
          console.error("Simulated delay", error);
        }
      }, delayMs);
      timers.add(timer);
    });
};
