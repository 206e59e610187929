import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from "react";
import { createPortal } from "react-dom";
import { useUI } from "@/ui/theme/UIProvider";

type ChatFrameProps = PropsWithChildren<{
  title: string;
  isInline: boolean;
  /** The shell's back button was pressed over the floating card. */
  onBack: () => void;
}>;

const look = "flex min-h-0 flex-col bg-surface";

/** A section of the page, or a floating dialog: full screen on a phone, in a corner elsewhere. */
export const ChatFrame = ({ title, isInline, onBack, children }: ChatFrameProps) =>
  isInline ? (
    <section aria-label={`Chat ${title}`} className={`${look} h-full`}>
      {children}
    </section>
  ) : (
    <ChatDialog title={title} onBack={onBack}>
      {children}
    </ChatDialog>
  );

const ChatDialog = ({ title, onBack, children }: Omit<ChatFrameProps, "isInline">) => {
  const { isMobile } = useUI();
  const dialog = useRef<HTMLDivElement>(null);

  // While a dialog is open the back button only sends Escape, on the document itself. A real key targets an element.
  const onKeyDown = useEffectEvent(({ key, target }: KeyboardEvent) => {
    if (key === "Escape" && target === document) onBack();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKeyDown(event);
    document.addEventListener("keydown", listen);
    return () => document.removeEventListener("keydown", listen);
  }, []);

  // Takes the focus that its bubble just lost, never that of a field.
  useEffect(() => {
    if (document.activeElement === document.body) dialog.current?.focus();
  }, []);

  const place = isMobile
    ? "h-full"
    : "fixed right-4 bottom-4 z-8 h-120 max-h-[calc(100dvh-32px)] w-95 overflow-hidden rounded-card border border-line shadow-float";
  const content = (
    <div
      ref={dialog}
      role="dialog"
      aria-label={`Chat ${title}`}
      tabIndex={-1}
      className={`${look} ${place} outline-none`}
    >
      {children}
    </div>
  );
  return isMobile ? content : createPortal(content, document.body);
};
