import { PackageCheck, X } from "lucide-react";
import { Dialog } from "radix-ui";
import type { ReactNode } from "react";
import { InfosIcon } from "../buttons/InfosIcon";
import { DialogSurface } from "./DialogSurface";

type ModalProps = {
  open: boolean;
  titre: ReactNode;
  /** The dialog never closes itself: it asks for it here. */
  onClose: () => void;
  actions?: ReactNode;
  headerAction?: ReactNode;
  bodyClassName?: string;
  children: ReactNode;
};

export const Modal = ({ open, titre, onClose, actions, headerAction, bodyClassName = "", children }: ModalProps) =>
  open && (
    <DialogSurface className="modal w-200">
      <header className="modal-headers flex items-center justify-between gap-3 py-3 pr-3 pl-4">
        <div className="modal-left flex min-w-0 items-center gap-3">
          <PackageCheck size={24} strokeWidth={1.75} className="shrink-0 text-accent" aria-hidden />
          <Dialog.Title asChild>
            <h3 className="wrap-anywhere font-semibold text-lg">{titre}</h3>
          </Dialog.Title>
        </div>
        <div className="modal-header-actions flex shrink-0 items-center gap-2">
          {headerAction}
          <InfosIcon labelIcon="Fermer" placement="bottom">
            <button
              type="button"
              aria-label="Fermer"
              onClick={onClose}
              className="modal-close-button grid size-10 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:size-11"
            >
              <X size={19} strokeWidth={1.75} aria-hidden />
            </button>
          </InfosIcon>
        </div>
      </header>
      <div className={`overflow-y min-h-0 flex-1 overflow-y-auto px-4 py-1 last:pb-4 ${bodyClassName}`}>{children}</div>
      {actions && <footer className="modal-actions flex flex-wrap justify-end gap-2 px-4 pt-3 pb-4">{actions}</footer>}
    </DialogSurface>
  );
