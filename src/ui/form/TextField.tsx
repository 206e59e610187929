import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { Input } from "../inputs/Input";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type TextFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof Input>, BoundProp>;

export const TextField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: TextFieldProps<Values, Output>) => <Input mode="label" {...props} {...useBinding(form, name)} />;
