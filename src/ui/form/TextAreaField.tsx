import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { TextArea } from "../inputs/TextArea";
import type { BindingProps, BoundProp } from "./Field";

type TextAreaFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof TextArea>, BoundProp>;

export const TextAreaField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: TextAreaFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <TextArea
      mode="label"
      {...props}
      name={name}
      value={field.value}
      onChange={field.onChange}
      error={fieldState.error?.message}
    />
  );
};
