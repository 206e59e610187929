import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { PhoneInput } from "../inputs/PhoneInput";
import type { BindingProps, BoundProp } from "./Field";

type PhoneFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof PhoneInput>, BoundProp>;

export const PhoneField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: PhoneFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <PhoneInput
      mode="label"
      {...props}
      name={name}
      value={field.value}
      onChange={({ target }) => field.onChange(target.value)}
      error={fieldState.error?.message}
    />
  );
};
