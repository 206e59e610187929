import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { Select } from "../inputs/Select";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type SelectFieldProps<Values extends FieldValues, Output> = BindingProps<
  Values,
  Output,
  string | number | null | undefined
> &
  Omit<ComponentProps<typeof Select>, BoundProp> & {
    /** Called after another option is chosen: to empty a field that depends on this one. */
    onChosen?: () => void;
  };

/** Holds the `value` of the chosen option as it was given, a number or a text; null for the placeholder. */
export const SelectField = <Values extends FieldValues, Output>({
  form,
  name,
  onChosen,
  ...props
}: SelectFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  const choose = (text: string) => {
    field.onChange(props.options?.find(({ value }) => String(value) === text)?.value ?? null);
    onChosen?.();
  };
  return <Select mode="label" {...props} value={field.value} onChange={choose} error={field.error} />;
};
