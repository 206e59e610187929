import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { TextArea } from "../inputs/TextArea";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type TextAreaFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, string | null | undefined> &
  Omit<ComponentProps<typeof TextArea>, BoundProp>;

export const TextAreaField = <Values extends FieldValues, Output>({
  form,
  name,
  ...props
}: TextAreaFieldProps<Values, Output>) => <TextArea mode="label" {...props} {...useBinding(form, name)} />;
