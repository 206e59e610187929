import { useEffect, useRef } from "react";
import { showToast } from "./showToast";
import type { ToastAction, ToastKind } from "./ToastMessage";

type ToastFeedback = Partial<Record<Exclude<ToastKind, "warning">, string | null>> & { infoAction?: ToastAction };

/** An emptied text is forgotten, so that the same one shows again when it comes back. */
const useToastWhenNew = (kind: ToastKind, feedback: string | null | undefined, action?: ToastAction) => {
  const text = feedback?.trim() ?? "";
  const lastText = useRef("");
  useEffect(() => {
    if (text && text !== lastText.current) showToast(kind, text, action);
    lastText.current = text;
  }, [kind, text, action]);
};

/** Shows the texts that a page keeps in its state as toasts, each text once. */
export const useToastFeedback = ({ error, info, infoAction, success }: ToastFeedback) => {
  useToastWhenNew("error", error);
  useToastWhenNew("info", info, infoAction);
  useToastWhenNew("success", success);
};
