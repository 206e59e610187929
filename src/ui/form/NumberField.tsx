import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import type { Input } from "../inputs/Input";
import { NumberInput, readDecimal } from "../inputs/NumberInput";
import type { BindingProps, BoundProp } from "./Field";

type NumberFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, number | null | undefined> &
  Omit<ComponentProps<typeof Input>, BoundProp | "type"> & {
    /** The value of an empty field. By default NaN, which `v.number` refuses. */
    whenEmpty?: number | null;
  };

export const NumberField = <Values extends FieldValues, Output>({
  form,
  name,
  whenEmpty = Number.NaN,
  ...props
}: NumberFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <NumberInput<number | null>
      {...props}
      name={name}
      value={Number.isNaN(field.value) ? null : field.value}
      read={(text) => readDecimal(text) ?? whenEmpty}
      onChange={field.onChange}
      error={fieldState.error?.message}
    />
  );
};
