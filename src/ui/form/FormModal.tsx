import type { LucideIcon } from "lucide-react";
import { type ReactNode, useId } from "react";
import { Button } from "../buttons/Button";
import { Modal } from "../modal/Modal";
import { type CancellableForm, Form } from "./Form";

type FormModalProps = {
  form: CancellableForm;
  titre: string;
  submitLabel: string;
  submitIcon?: LucideIcon;
  submitDisabled?: boolean;
  headerAction?: ReactNode;
  /** Lays out the fields; one column by default. */
  className?: string;
  /** Not called while the form saves. */
  onClose: () => void;
  children: ReactNode;
};

/** A form in a dialog. Mount it to open it, so that each opening starts from the form's defaults. */
export const FormModal = ({
  form,
  titre,
  submitLabel,
  submitIcon,
  submitDisabled,
  headerAction,
  className,
  onClose,
  children,
}: FormModalProps) => {
  const formId = useId();
  const close = async () => {
    if (form.isSending || !(await form.mayClose())) return;
    form.giveUp();
    onClose();
  };
  return (
    <Modal
      open
      titre={titre}
      headerAction={
        headerAction && (
          <fieldset disabled={form.isSending} className="contents">
            {headerAction}
          </fieldset>
        )
      }
      onClose={close}
      actions={
        <Button
          type="submit"
          form={formId}
          look="main"
          icon={submitIcon}
          busy={form.isSending}
          disabled={submitDisabled}
          className="max-sm:w-full"
        >
          {submitLabel}
        </Button>
      }
    >
      <Form form={form} id={formId} aria-label={titre} className={className}>
        {children}
      </Form>
    </Modal>
  );
};
