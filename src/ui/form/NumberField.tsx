import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import type { NumberValue } from "../inputs/frame/useTypedNumber";
import { NumberInput } from "../inputs/NumberInput";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type NumberFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, NumberValue> &
  Omit<ComponentProps<typeof NumberInput>, BoundProp> & {
    /** The value of an empty field. By default null or, where it is required, NaN, which `v.number` refuses. */
    whenEmpty?: number | null;
  };

export const NumberField = <Values extends FieldValues, Output>({
  form,
  name,
  required,
  whenEmpty = required ? Number.NaN : null,
  ...props
}: NumberFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  return (
    <NumberInput {...props} {...field} required={required} onChange={(number) => field.onChange(number ?? whenEmpty)} />
  );
};
