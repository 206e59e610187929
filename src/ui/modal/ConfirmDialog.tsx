import { TriangleAlert } from "lucide-react";
import { Dialog } from "radix-ui";
import { Button } from "../buttons/Button";
import { DialogSurface } from "./DialogSurface";

export type ConfirmOptions = {
  title: string;
  text?: string;
  confirmButtonText?: string;
  cancelButtonText?: string;
  /** For what can't be taken back. */
  danger?: boolean;
};

type ConfirmDialogProps = ConfirmOptions & {
  opener: HTMLElement | null;
  onAnswer: (isConfirmed: boolean) => void;
};

export const ConfirmDialog = ({
  title,
  text,
  confirmButtonText = "Confirmer",
  cancelButtonText = "Annuler",
  danger = false,
  opener,
  onAnswer,
}: ConfirmDialogProps) => (
  <DialogSurface opener={opener} onDismiss={() => onAnswer(false)} className="w-110">
    <div className="grid grid-cols-1 gap-4 overflow-y-auto p-6">
      <TriangleAlert size={32} strokeWidth={1.75} className={danger ? "text-danger" : "text-warning"} aria-hidden />
      <div className="grid gap-1">
        <Dialog.Title className="wrap-anywhere text-balance font-semibold text-lg">{title}</Dialog.Title>
        {text && <Dialog.Description className="wrap-anywhere text-muted">{text}</Dialog.Description>}
      </div>
      <div className="flex flex-wrap justify-end gap-2 max-sm:*:grow">
        <Button onClick={() => onAnswer(false)}>{cancelButtonText}</Button>
        <Button look={danger ? "danger" : "main"} onClick={() => onAnswer(true)}>
          {confirmButtonText}
        </Button>
      </div>
    </div>
  </DialogSurface>
);
