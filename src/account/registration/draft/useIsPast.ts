import { useSyncExternalStore } from "react";

const everySecond = (notify: () => void) => {
  const timer = setInterval(notify, 1000);
  return () => clearInterval(timer);
};
const never = () => () => {};

/** Whether a moment has passed, noticed within a second. Without a moment it never does. */
export const useIsPast = (moment: number | null) =>
  useSyncExternalStore(moment === null ? never : everySecond, () => moment !== null && moment <= Date.now());
