import { type ComponentProps, type ReactNode, useId } from "react";
import { Button } from "@/ui/buttons/Button";
import { Modal } from "@/ui/modal/Modal";

type FormModalProps = {
  open?: boolean;
  titre: string;
  submitLabel: string;
  isBusy: boolean;
  /** `false` while the form can't be sent yet. */
  isReady?: boolean;
  formProps?: ComponentProps<"form">;
  onClose: () => void;
  onSubmit: () => unknown;
  children: ReactNode;
};

/** A dialog that is a form. It says in its own words what is missing, not in the browser’s. */
export const FormModal = ({
  open = true,
  titre,
  submitLabel,
  isBusy,
  isReady = true,
  formProps,
  onClose,
  onSubmit,
  children,
}: FormModalProps) => {
  const formId = useId();
  return (
    <Modal
      open={open}
      titre={titre}
      onClose={onClose}
      actions={
        <Button type="submit" form={formId} look="main" busy={isBusy} disabled={!isReady} className="max-sm:w-full">
          {submitLabel}
        </Button>
      }
    >
      <form
        id={formId}
        aria-label={titre}
        noValidate
        {...formProps}
        className="flex flex-col gap-4"
        onSubmit={(event) => {
          event.preventDefault();
          onSubmit();
        }}
      >
        {children}
      </form>
    </Modal>
  );
};
