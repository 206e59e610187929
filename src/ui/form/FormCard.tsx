import type { PropsWithChildren } from "react";
import { Button } from "@/ui/buttons/Button";
import { Form, type SubmittableForm } from "./Form";

type FormCardProps = PropsWithChildren<{
  form: SubmittableForm;
  title: string;
  submitLabel?: string;
  /** Disables the buttons while another write of the page runs. */
  disabled?: boolean;
  cancelLabel?: string;
  onCancel?: () => void;
  /** Moves the focus, and so the page, to the title when the form mounts: for one that opens far from its button. */
  takesFocus?: boolean;
}>;

const focus = (element: HTMLElement | null) => element?.focus();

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
    <h2
      ref={takesFocus ? focus : undefined}
      tabIndex={-1}
      className="mb-3 scroll-mt-24 font-semibold text-lg outline-none"
    >
      {title}
    </h2>
    <Form form={form} aria-label={title} className="grid @lg:grid-cols-2 items-start gap-3">
      {children}
      <div className="col-span-full mt-1 flex justify-end gap-2 max-sm:*:flex-1">
        {onCancel && (
          <Button disabled={disabled} onClick={onCancel}>
            {cancelLabel}
          </Button>
        )}
        <Button type="submit" look="main" busy={form.isPending} disabled={disabled}>
          {submitLabel}
        </Button>
      </div>
    </Form>
  </section>
);
