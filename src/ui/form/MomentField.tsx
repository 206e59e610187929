import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { localTime, momentOfLocalTime } from "@/core/values/timeZones";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { useTypedText } from "../inputs/frame/useTypedText";
import { Input } from "../inputs/Input";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type MomentFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof Input>, BoundProp | "type" | "onBlur" | "ref">;

/** Shows the date and time of the workspace’s clocks, and gives the form UTC; null when it is empty. */
export const MomentField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: MomentFieldProps<Values, Output>) => {
  const field = useBinding(form, name);
  const timeZone = useTimeZone();
  const typed = useTypedText<string | null>({
    name,
    value: field.value ?? null,
    onChange: field.onChange,
    write: (moment) => (moment ? localTime(moment, timeZone).slice(0, 16) : ""),
    read: ({ value, validity }) => {
      // A date without its time isn't empty.
      if (!value && !validity.badInput) return null;
      // 2026 begins as 0002, and the clocks skip an hour a year.
      return (value >= "1000" && momentOfLocalTime(value, timeZone)) || "unclear";
    },
    explain: () => "Complétez la date et l’heure, ou effacez-les.",
  });
  return (
    <Input
      mode="label"
      {...props}
      {...typed.input}
      name={name}
      type="datetime-local"
      error={typed.error ?? field.error}
    />
  );
};
