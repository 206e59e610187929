import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { Input } from "../inputs/Input";
import type { BindingProps, BoundProp } from "./Field";

type TextFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof Input>, BoundProp>;

export const TextField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: TextFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <Input
      mode="label"
      {...props}
      name={name}
      value={field.value}
      onChange={field.onChange}
      error={fieldState.error?.message}
    />
  );
};
