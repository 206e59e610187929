import type { ComponentProps } from "react";
import { useNavigatorLanguage } from "./useNavigatorLanguage";

export type WritingAids = Pick<ComponentProps<"input">, "lang" | "spellCheck" | "autoCorrect" | "autoCapitalize">;

export const spellCheckEnabled = (spellCheck: WritingAids["spellCheck"], fallback: boolean) =>
  spellCheck === undefined ? fallback : spellCheck !== false && spellCheck !== "false";

/** Free text gets every aid; an address, a password or a figure gets none unless the caller asks for it. */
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
