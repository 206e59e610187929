import type { ComponentProps } from "react";
import { useSyncExternalStore } from "react";

export type WritingAids = Pick<ComponentProps<"input">, "lang" | "spellCheck" | "autoCorrect" | "autoCapitalize">;

export const spellCheckEnabled = (spellCheck: WritingAids["spellCheck"], fallback: boolean) =>
  spellCheck === undefined ? fallback : spellCheck !== false && spellCheck !== "false";

/** Spellcheck, autocorrect and capitalisation: on for free text, off for e-mails, passwords and numbers. */
export const useWritingAids = (asked: WritingAids, isFreeText: boolean): WritingAids => {
  const navigatorLanguage = useNavigatorLanguage();
  const isAided = spellCheckEnabled(asked.spellCheck, isFreeText);
  return {
    lang: asked.lang?.trim() || navigatorLanguage,
    spellCheck: asked.spellCheck ?? isFreeText,
    autoCorrect: asked.autoCorrect ?? (isAided ? "on" : "off"),
    autoCapitalize: asked.autoCapitalize ?? (isAided ? "sentences" : "off"),
  };
};

const subscribe = (notify: () => void) => {
  window.addEventListener("languagechange", notify);
  return () => window.removeEventListener("languagechange", notify);
};

const readLanguage = () => [...navigator.languages, navigator.language].map((tag) => tag.trim()).find(Boolean);

/** The browser's preferred language. */
const useNavigatorLanguage = () => useSyncExternalStore(subscribe, readLanguage);
