import { type PropsWithChildren, type ReactNode, useEffect } from "react";
import { Button } from "@/ui/buttons/Button";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { Form, type SubmittableForm } from "@/ui/form/Form";

type AccountFormProps = PropsWithChildren<{
  form: SubmittableForm & { clearError: () => void };
  title?: string;
  text?: ReactNode;
  submitLabel: string;
  pendingLabel: string;
  /** Focuses the first field, for a form that replaces another one. */
  takesFocus?: boolean;
  /** Shown after the submit button. */
  otherActions?: ReactNode;
  back?: { label: string; onClick: () => void };
}>;

/** The layout of the account's one-column forms. Typing clears the error. */
export const AccountForm = ({
  form,
  title,
  text,
  submitLabel,
  pendingLabel,
  takesFocus = false,
  otherActions,
  back,
  children,
}: AccountFormProps) => {
  const { element, isPending } = form;
  useEffect(() => {
    if (takesFocus) element.current?.querySelector<HTMLInputElement>("input:not([readonly])")?.focus();
  }, [takesFocus, element]);

  return (
    <div className="flex flex-col gap-4">
      {title && <h2 className="-mb-3 text-lg font-semibold">{title}</h2>}
      {text && <p className="text-pretty text-muted">{text}</p>}
      <Form form={{ ...form, error: null }} onChange={form.clearError} className="flex flex-col gap-4">
        {children}
        {/* Below the buttons, it would push the password out of view while a phone's keyboard is open. */}
        <InlineAlert error={form.error} className="scroll-mb-20" />
        <div className="flex flex-col gap-2">
          <Button type="submit" look="main" busy={isPending}>
            {isPending ? pendingLabel : submitLabel}
          </Button>
          {otherActions}
          {back && (
            <Button look="quiet" onClick={back.onClick}>
              {back.label}
            </Button>
          )}
        </div>
      </Form>
    </div>
  );
};
