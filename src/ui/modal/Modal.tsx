import { PackageCheck, X } from "lucide-react";
import { Dialog } from "radix-ui";
import type { ReactNode } from "react";
import { BoutonIcon } from "../buttons/BoutonIcon";
import { DialogSurface } from "./DialogSurface";

type ModalProps = {
  open: boolean;
  titre: ReactNode;
  /** Called by the close button, which is left out without it: the dialog never closes itself. */
  onClose?: () => void;
  actions?: ReactNode;
  headerAction?: ReactNode;
  bodyClassName?: string;
  /** For two things side by side. */
  isWide?: boolean;
  children: ReactNode;
};

export const Modal = ({
  open,
  titre,
  onClose,
  actions,
  headerAction,
  bodyClassName = "",
  isWide,
  children,
}: ModalProps) =>
  open && (
    <DialogSurface className={`modal ${isWide ? "w-280" : "w-200"}`}>
      <header className="modal-headers flex items-center low:sticky low:top-0 low:z-10 low:rounded-t-card low:bg-surface justify-between gap-3 border-line border-b py-2 pr-2 pl-4">
        <div className="modal-left flex min-w-0 items-center gap-3">
          <PackageCheck size={24} strokeWidth={1.75} className="shrink-0 text-accent max-sm:hidden" aria-hidden />
          <Dialog.Title asChild>
            <h3 className="wrap-anywhere font-semibold text-lg">{titre}</h3>
          </Dialog.Title>
        </div>
        <div className="modal-header-actions flex max-w-3/5 shrink-0 items-center gap-2">
          {headerAction && <div className="min-w-0">{headerAction}</div>}
          {onClose && (
            <BoutonIcon icon={X} aria-label="Fermer" onClick={onClose} className="modal-close-button btn-icone" />
          )}
        </div>
      </header>
      <div
        // The padding brings a field into view that would stay behind the footer, or behind what sticks to the top.
        className={`overflow-y scroll-hint wrap-break-word scroll-pt-20 scroll-pb-28 min-h-0 flex-1 low:flex-none low:overflow-visible p-4 ${bodyClassName}`}
      >
        {children}
      </div>
      {actions && (
        <footer className="modal-actions flex flex-wrap justify-end gap-2 border-line border-t px-4 py-3 max-sm:*:grow">
          {actions}
        </footer>
      )}
    </DialogSurface>
  );
