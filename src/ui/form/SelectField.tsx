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

/** Holds the chosen option’s `value` as it was given, a number or a text; null for the placeholder or an empty one. */
export const SelectField = <Values extends FieldValues, Output>({
  form,
  name,
  onChosen,
  ...props
}: SelectFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  const choose = (text: string) => {
    const chosen = props.options?.find(({ value }) => value !== "" && String(value) === text);
    field.onChange(chosen?.value ?? null);
    onChosen?.();
  };
  return <Select mode="label" {...props} value={field.value} onChange={choose} error={field.error} />;
};
