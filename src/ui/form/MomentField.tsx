import type { ComponentProps } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { Input } from "../inputs/Input";
import type { BindingProps, BoundProp } from "./Field";

type MomentFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof Input>, BoundProp | "type">;

/** Shows the device’s local date and time, and gives the form UTC; null when it is empty. */
export const MomentField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: MomentFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  // A date without its time isn't empty: the schema has to refuse the empty text.
  const read = ({ target }: { target: HTMLInputElement }) =>
    field.onChange(target.validity.badInput ? "" : new Date(target.value).toJSON());
  return (
    <Input
      mode="label"
      {...props}
      type="datetime-local"
      value={toLocalText(field.value)}
      error={fieldState.error?.message}
      onChange={read}
      onBlur={read}
    />
  );
};

/** Exactly the text that was typed, also for the year 0002 on the way to 2026: another one would stop the typing. */
const toLocalText = (moment: string | null) => {
  if (!moment) return "";
  const date = new Date(moment);
  const [year, month, day, hours, minutes] = [
    date.getFullYear(),
    date.getMonth() + 1,
    date.getDate(),
    date.getHours(),
    date.getMinutes(),
  ].map((part, index) => String(part).padStart(index ? 2 : 4, "0"));
  return `${year}-${month}-${day}T${hours}:${minutes}`;
};
