import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { PhoneInput } from "../inputs/PhoneInput";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type PhoneFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof PhoneInput>, BoundProp>;

export const PhoneField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: PhoneFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  return <PhoneInput mode="label" {...props} {...field} onChange={({ target }) => field.onChange(target.value)} />;
};
