import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { DateInput } from "../inputs/DateInput";
import type { BindingProps, BoundProp } from "./Field";

type DateFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof DateInput>, BoundProp>;

export const DateField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: DateFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <DateInput {...props} name={name} value={field.value} onChange={field.onChange} error={fieldState.error?.message} />
  );
};
