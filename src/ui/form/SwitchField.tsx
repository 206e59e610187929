import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { SliderSwitch } from "../inputs/SliderSwitch";
import type { BindingProps, BoundProp } from "./Field";

type SwitchFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, boolean | undefined> &
  Omit<ComponentProps<typeof SliderSwitch>, BoundProp | "checked">;

export const SwitchField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: SwitchFieldProps<Values, Output>) => {
  const { field } = useController({ control: form.control, name });
  // Disabled by hand: it may stand in a dialog’s header, outside the form’s fieldset.
  return (
    <SliderSwitch
      {...props}
      disabled={props.disabled || form.isPending}
      checked={field.value === true}
      onChange={field.onChange}
    />
  );
};
