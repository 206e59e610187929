import { type ComponentProps, useState } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { localTime, momentOfLocalTime } from "@/core/values/timeZones";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { Input } from "../inputs/Input";
import type { BindingProps, BoundProp } from "./Field";

type MomentFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof Input>, BoundProp | "type">;

/** Not on the way to its year: 2026 begins as 0002. */
const isWhole = (text: string) => /^[1-9]/.test(text);

/** Shows the date and time of the workspace’s clocks, and gives the form UTC; null when it is empty. */
export const MomentField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: MomentFieldProps<Values, Output>) => {
  const { field, fieldState } = useController({ control: form.control, name });
  const timeZone = useTimeZone();
  // Shown exactly as typed: another text would stop the typing.
  const [typed, setTyped] = useState<{ text: string; moment: string | null }>({ text: "", moment: null });

  const read = ({ target: { value: text, validity } }: { target: HTMLInputElement }) => {
    // A date without its time isn't empty, nor is an hour that the clocks skip: the schema has to refuse the empty text.
    const isEmpty = text === "" && !validity.badInput;
    const moment = isEmpty ? null : (isWhole(text) && momentOfLocalTime(text, timeZone)) || "";
    setTyped({ text, moment });
    field.onChange(moment);
  };
  const shown = field.value ? localTime(field.value, timeZone).slice(0, 16) : "";
  return (
    <Input
      mode="label"
      {...props}
      type="datetime-local"
      value={typed.moment === field.value ? typed.text : shown}
      error={fieldState.error?.message}
      onChange={read}
      onBlur={read}
    />
  );
};
