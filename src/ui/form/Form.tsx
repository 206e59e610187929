import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { InlineAlert } from "../feedback/InlineAlert";
import { FieldTextsProvider } from "./texts/useFieldText";
import type { SchemaForm } from "./useSchemaForm";

/** What `Form` needs of `useSchemaForm`, whatever its values. */
export type SubmittableForm = Pick<
  SchemaForm<FieldValues>,
  "element" | "texts" | "isPending" | "isSending" | "error" | "submit"
>;

/** A form with a button that closes it. */
export type CancellableForm = SubmittableForm & Pick<SchemaForm<FieldValues>, "giveUp" | "mayClose">;

type FormProps = Omit<ComponentProps<"form">, "onSubmit" | "ref"> & { form: SubmittableForm };

/** The element of a `useSchemaForm`. `className` lays out its fields. */
export const Form = ({ form, className = "flex flex-col gap-3", children, ...rest }: FormProps) => (
  <form
    {...rest}
    ref={form.element}
    noValidate
    onSubmit={(event) => {
      event.preventDefault();
      // React events cross portals: a form in a dialog must not submit the form that opened it.
      event.stopPropagation();
      form.submit();
    }}
  >
    {/* The margin shows the label of the field that gets the focus. */}
    <fieldset disabled={form.isSending} className={`min-w-0 not-in-[.modal]:**:scroll-mt-10 ${className}`}>
      <FieldTextsProvider texts={form.texts}>{children}</FieldTextsProvider>
    </fieldset>
    {/* At the button that was pressed, which the margin shows where it stands below. */}
    <InlineAlert error={form.error} className="mt-3 scroll-mb-20" />
  </form>
);
