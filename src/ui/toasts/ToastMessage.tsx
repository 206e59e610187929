import { CircleAlert, CircleCheck, Info, TriangleAlert, X } from "lucide-react";
import { type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import type { ToastContentProps } from "react-toastify/unstyled";
import { navigationEvent } from "@/core/navigation/hosts/useTenantSubdomain";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { Button } from "../buttons/Button";
import { restoreFocus } from "../page/titleFocus";

const icons = {
  error: { Icon: CircleAlert, tone: "text-danger" },
  info: { Icon: Info, tone: "text-info" },
  success: { Icon: CircleCheck, tone: "text-success" },
  /** For what went wrong before, or elsewhere: unlike an error, it stays beside the next success. */
  warning: { Icon: TriangleAlert, tone: "text-warning" },
};

export type ToastKind = keyof typeof icons;

type ToastButton = { label: string; onClick: () => void };

/** A button after the text, or a list with a button for each subject. */
export type ToastAction = ToastButton | (ToastButton & { subject: string })[];

type ToastMessageProps = Pick<ToastContentProps, "closeToast" | "isPaused" | "toastProps"> & {
  kind: ToastKind;
  text: string;
  action?: ToastAction;
};

export const ToastMessage = ({ kind, text, action, closeToast, isPaused, toastProps }: ToastMessageProps) => {
  const { autoClose } = toastProps;
  // react-toastify times a toast with a CSS animation, which ends at once under reduced motion.
  useEffect(() => {
    if (isPaused || !autoClose) return;
    const timer = setTimeout(closeToast, autoClose);
    return () => clearTimeout(timer);
  }, [isPaused, autoClose, closeToast]);

  // What its button does belongs to the page.
  useEffect(() => {
    if (!action) return;
    const { pathname } = location;
    const leave = () => location.pathname !== pathname && closeToast();
    window.addEventListener(navigationEvent, leave);
    return () => window.removeEventListener(navigationEvent, leave);
  }, [action, closeToast]);

  const closeButton = useRef<HTMLButtonElement>(null);
  useFocusBack(closeButton);

  const { Icon, tone } = icons[kind];
  return (
    <>
      <Icon size={20} strokeWidth={1.75} className={`mt-px shrink-0 ${tone}`} aria-hidden />
      <div className="wrap-anywhere min-w-0 flex-1">
        {keepSignsWithWords(text)}{" "}
        {Array.isArray(action)
          ? action.map(({ subject, ...button }) => (
              <p key={subject} className="mt-5">
                {subject} — <ActionButton {...button} />
              </p>
            ))
          : action && (
              <ActionButton
                {...action}
                onClick={() => {
                  action.onClick();
                  closeToast();
                }}
              />
            )}
      </div>
      <button
        ref={closeButton}
        type="button"
        aria-label="Fermer"
        onClick={closeToast}
        // On a phone it would take the press on the dock below. What goes by itself needs none there.
        className={`-m-2 grid size-10 shrink-0 place-items-center rounded-control text-muted hover:text-ink ${autoClose ? "[@media(hover:none)]:hidden" : ""}`}
      >
        <X size={18} strokeWidth={1.75} aria-hidden />
      </button>
    </>
  );
};

/** What had the focus before the toast around this part gets it back, once that toast is gone. */
const useFocusBack = (part: RefObject<HTMLElement | null>) => {
  useLayoutEffect(() => {
    const toast = part.current?.closest<HTMLElement>(".Toastify__toast");
    let before: Element | null = null;
    const enter = ({ relatedTarget }: FocusEvent) => {
      if (relatedTarget instanceof Element && !toast?.contains(relatedTarget)) before = relatedTarget;
    };
    toast?.addEventListener("focusin", enter);
    return () => {
      if (toast?.contains(document.activeElement)) requestAnimationFrame(() => restoreFocus(before));
    };
  }, [part]);
};

const ActionButton = ({ label, onClick }: ToastButton) => (
  <Button look="quiet" className="btn-compl-4 -my-2 px-0 hover:bg-transparent hover:underline" onClick={onClick}>
    {label}
  </Button>
);
