import { ChevronLeft } from "lucide-react";
import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from "react";
import { Button } from "@/ui/buttons/Button";
import { useUI } from "@/ui/theme/UIProvider";

/** The form of one part of a document, in the place of the tools. It comes into view and takes the focus. */
export const EditingView = ({
  title,
  onClose,
  children,
}: PropsWithChildren<{ title: string; onClose: () => void }>) => {
  const { isMobile } = useUI();
  const view = useRef<HTMLElement>(null);
  const reveal = useEffectEvent(() => {
    view.current?.focus({ preventScroll: true });
    if (isMobile) window.scrollTo({ top: 0, behavior: "instant" });
    else view.current?.scrollIntoView({ block: "nearest" });
  });
  // Once: a phone that is turned leaves the focus in the field that is typed in.
  useEffect(() => reveal(), []);

  const close = () => {
    // The pressed button goes away with the view: the keyboard goes on from the side panel.
    view.current?.closest("aside")?.focus({ preventScroll: true });
    onClose();
  };

  return (
    <section ref={view} tabIndex={-1} aria-label={title} className="card min-h-(--column-height) outline-none">
      <header className="mb-4 flex items-center gap-3">
        <Button look={isMobile ? "plain" : "main"} icon={ChevronLeft} className="shrink-0 pl-2" onClick={close}>
          Retour
        </Button>
        <h2 className="wrap-break-word min-w-0 font-semibold leading-tight">{title}</h2>
      </header>
      {children}
    </section>
  );
};
