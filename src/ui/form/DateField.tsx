import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { DateInput } from "../inputs/DateInput";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type DateFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof DateInput>, BoundProp>;

export const DateField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: DateFieldProps<Values, Output>) => <DateInput {...props} {...useBinding(form, name)} />;
