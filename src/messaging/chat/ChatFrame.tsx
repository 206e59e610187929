import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from "react";
import { createPortal } from "react-dom";
import { useUI } from "@/ui/theme/UIProvider";

type ChatFrameProps = PropsWithChildren<{ title: string; isInline: boolean; onClose: () => void }>;

const look = "flex min-h-0 flex-col bg-surface";

/** A part of the page, or a dialog over it: on a phone that covers the page, elsewhere in a corner. */
export const ChatFrame = ({ title, isInline, onClose, children }: ChatFrameProps) =>
  isInline ? (
    <section aria-label={`Chat ${title}`} className={`${look} h-full`}>
      {children}
    </section>
  ) : (
    <ChatDialog title={title} onClose={onClose}>
      {children}
    </ChatDialog>
  );

const ChatDialog = ({ title, onClose, children }: Omit<ChatFrameProps, "isInline">) => {
  const { isMobile } = useUI();
  const dialog = useRef<HTMLDivElement>(null);

  // The phone's back button presses Escape on the document itself; a key pressed elsewhere in the page isn't for the chat.
  const closeOnEscape = useEffectEvent(({ key, target, defaultPrevented }: KeyboardEvent) => {
    const isMeant = target === document || (target instanceof Node && dialog.current?.contains(target));
    if (key === "Escape" && isMeant && !defaultPrevented) onClose();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => closeOnEscape(event);
    document.addEventListener("keydown", listen);
    return () => document.removeEventListener("keydown", listen);
  }, []);

  // Whoever opened it from its bubble goes on in it; nobody is taken out of a field.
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
