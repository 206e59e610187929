import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { SliderSwitch } from "../inputs/SliderSwitch";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type SwitchFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, boolean | undefined> &
  Omit<ComponentProps<typeof SliderSwitch>, BoundProp | "checked">;

export const SwitchField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: SwitchFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  return <SliderSwitch {...props} checked={field.value === true} onChange={field.onChange} />;
};
