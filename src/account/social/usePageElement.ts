import { useSyncExternalStore } from "react";

const followPage = (notify: () => void) => {
  const observer = new MutationObserver(notify);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => observer.disconnect();
};

/** The element with an id that somebody else draws, whenever it is in the page. */
export const usePageElement = (id: string | undefined) =>
  useSyncExternalStore(followPage, () => (id === undefined ? null : document.getElementById(id)));
