import type { AreaTools } from "@platform/core/area";
import type { WifiContext } from "./wifiContext";

export type After = ReturnType<typeof createDelays>;

/**
 * The time that a simulated device takes: `after(context, 1000, work)` runs `work` in a transaction of its own, a
 * second after the current one has committed. What still waits when the platform closes is dropped.
 */
export const createDelays = (onClose: AreaTools["onClose"]) => {
  const timers = new Set<NodeJS.Timeout>();
  onClose(() => timers.forEach(clearTimeout));

  return ({ store }: Pick<WifiContext, "store">, delayMs: number, work: () => void) =>
    store.afterCommit(() => {
      const timer = setTimeout(() => {
        timers.delete(timer);
        try {
          store.transaction(work);
        } catch (error) {
          console.error("Simulated Wi-Fi device", error);
        }
      }, delayMs);
      timers.add(timer);
    });
};
