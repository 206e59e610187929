import type { PropsWithChildren } from "react";
import { Button } from "../buttons/Button";
import { PanelHeading } from "../page/PanelHeading";
import { restoreFocus } from "../page/titleFocus";
import { type CancellableForm, Form } from "./Form";

type FormCardProps = PropsWithChildren<{
  form: CancellableForm;
  title: string;
  submitLabel?: string;
  /** Disables the buttons while another write of the page runs. */
  disabled?: boolean;
  cancelLabel?: string;
  onCancel?: () => void;
  /** For a form that opens far from its button. */
  takesFocus?: boolean;
}>;

/** A form that opens inside a page. Its fields stand in two columns where there is room. */
export const FormCard = ({
  form,
  title,
  submitLabel = "Enregistrer",
  disabled,
  cancelLabel = "Annuler",
  onCancel,
  takesFocus = false,
  children,
}: FormCardProps) => (
  <section className="card @container">
    <PanelHeading takesFocus={takesFocus} className="mb-3">
      {title}
    </PanelHeading>
    <Form form={form} aria-label={title} className="grid @lg:grid-cols-2 grid-cols-1 items-start gap-3">
      {children}
      <div className="col-span-full mt-1 flex justify-end gap-2 max-sm:*:flex-1">
        {onCancel && (
          <Button
            disabled={disabled}
            onClick={({ currentTarget }) => {
              form.giveUp();
              onCancel();
              // The button goes with the form.
              requestAnimationFrame(() => restoreFocus(currentTarget));
            }}
          >
            {cancelLabel}
          </Button>
        )}
        <Button type="submit" look="main" busy={form.isSending} disabled={disabled}>
          {submitLabel}
        </Button>
      </div>
    </Form>
  </section>
);
