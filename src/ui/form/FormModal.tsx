import type { LucideIcon } from "lucide-react";
import { type ReactNode, useId } from "react";
import { Button } from "../buttons/Button";
import { Modal } from "../modal/Modal";
import { Form, type SubmittableForm } from "./Form";

type FormModalProps = {
  form: SubmittableForm;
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
  return (
    <Modal
      open
      titre={titre}
      headerAction={headerAction}
      onClose={() => form.isPending || onClose()}
      actions={
        <Button
          type="submit"
          form={formId}
          look="main"
          icon={submitIcon}
          busy={form.isPending}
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
