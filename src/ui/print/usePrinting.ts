import { useSyncExternalStore } from "react";
import { flushSync } from "react-dom";

let isPrinting = false;

const followPrinting = (onChange: () => void) => {
  const listening = new AbortController();
  const follow = (next: boolean) => () => {
    isPrinting = next;
    // The browser takes the page as it stands after these events.
    flushSync(onChange);
  };
  window.addEventListener("beforeprint", follow(true), { signal: listening.signal });
  window.addEventListener("afterprint", follow(false), { signal: listening.signal });
  return () => listening.abort();
};

/** Whether the page is being printed, which is when to render what a screen shows only on demand. */
export const usePrinting = () => useSyncExternalStore(followPrinting, () => isPrinting);
