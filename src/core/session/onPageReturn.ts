/** Calls back on focus, on `pageshow`, when the tab becomes visible and when the network returns. */
export const onPageReturn = (listener: () => void) => {
  const listenWhenVisible = () => {
    if (document.visibilityState === "visible") listener();
  };
  const windowEvents = ["focus", "pageshow", "online"];
  for (const event of windowEvents) window.addEventListener(event, listener);
  document.addEventListener("visibilitychange", listenWhenVisible);
  return () => {
    for (const event of windowEvents) window.removeEventListener(event, listener);
    document.removeEventListener("visibilitychange", listenWhenVisible);
  };
};
