import type { ComponentProps } from "react";
import { useTypedText } from "./frame/useTypedText";
import { Input } from "./Input";

type DateInputProps = Omit<ComponentProps<typeof Input>, "value" | "onChange" | "onBlur" | "type" | "ref"> & {
  type?: "date" | "month" | "datetime-local";
  /** YYYY-MM-DD, or as much as its type asks for; or nothing. */
  value: string | null | undefined;
  /** Gets a whole date, or the empty text: while a date is typed, the value stays what it was. */
  onChange: (date: string) => void;
};

/** On its way to 2026, a year is that of 0002, and a date without its month reads as none. */
const readDate = ({ value, validity }: HTMLInputElement) =>
  validity.badInput || (value && value < "1000") ? "unclear" : value;

const explainDate = (text: string) =>
  text ? "Saisissez l’année avec ses quatre chiffres." : "Complétez cette date, ou effacez-la.";

export const DateInput = ({ type = "date", value, onChange, error, ...props }: DateInputProps) => {
  const typed = useTypedText<string>({
    ...props,
    value: value ?? "",
    onChange,
    write: (date) => date,
    read: readDate,
    explain: explainDate,
  });
  return <Input mode="label" {...props} {...typed.input} type={type} error={typed.error ?? error} />;
};
