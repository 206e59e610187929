import { useSyncExternalStore } from "react";

const subscribe = (notify: () => void) => {
  window.addEventListener("languagechange", notify);
  return () => window.removeEventListener("languagechange", notify);
};

const readLanguage = () => [...navigator.languages, navigator.language].map((tag) => tag.trim()).find(Boolean);

/** The language that the person reads first, as the browser tells it. */
export const useNavigatorLanguage = () => useSyncExternalStore(subscribe, readLanguage);
