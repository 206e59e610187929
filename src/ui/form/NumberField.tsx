import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import type { NumberValue } from "../inputs/frame/useTypedNumber";
import { NumberInput } from "../inputs/NumberInput";
import type { BindingProps, BoundProp } from "./Field";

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
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <NumberInput
      {...props}
      name={name}
      required={required}
      value={field.value}
      onChange={(number) => field.onChange(number ?? whenEmpty)}
      error={fieldState.error?.message}
    />
  );
};
