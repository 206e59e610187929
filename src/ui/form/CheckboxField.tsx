import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { Checkbox } from "../inputs/Checkbox";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type CheckboxFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, boolean | undefined> &
  Omit<ComponentProps<typeof Checkbox>, BoundProp>;

export const CheckboxField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: CheckboxFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  return <Checkbox {...props} value={field.value === true} onChange={field.onChange} />;
};
