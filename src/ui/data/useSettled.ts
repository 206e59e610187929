import { useEffect, useState } from "react";

/** The value once it has stayed the same for a while: what somebody types, when they pause. */
export const useSettled = <Value>(value: Value, delayMs: number) => {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return settled;
};
