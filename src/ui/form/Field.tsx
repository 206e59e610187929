import type { ReactNode } from "react";
import {
  type Control,
  type FieldPath,
  type FieldPathByValue,
  type FieldPathValue,
  type FieldValues,
  useController,
  useWatch,
} from "react-hook-form";
import { firstMessage } from "./firstMessage";

type BoundForm<Values extends FieldValues, Output> = { control: Control<Values, unknown, Output> };

/** The props that bind a field to one of the form's values of the given type. */
export type BindingProps<Values extends FieldValues, Output, Value> = {
  form: BoundForm<Values, Output>;
  name: FieldPathByValue<Values, Value>;
};

/** The props of an input that the binding supplies. */
export type BoundProp = "form" | "name" | "value" | "onChange" | "error";

/** What an input needs to show and change one of the form's values. Only its component renders when the value changes. */
export const useBinding = <Values extends FieldValues, Output, Name extends FieldPath<Values>>(
  { control }: BoundForm<Values, Output>,
  name: Name,
) => {
  const { field, fieldState } = useController({ control, name });
  return { name, value: field.value, onChange: field.onChange, error: firstMessage(fieldState.error) };
};

type Binding<Value> = { value: Value; onChange: (value: Value) => void; error: string | undefined };

type FieldProps<Values extends FieldValues, Output, Name extends FieldPath<Values>> = {
  form: BoundForm<Values, Output>;
  name: Name;
  children: (binding: Binding<FieldPathValue<Values, Name>>) => ReactNode;
};

/** Binds any input to a value of the form. */
export const Field = <Values extends FieldValues, Output, Name extends FieldPath<Values>>({
  form,
  name,
  children,
}: FieldProps<Values, Output, Name>) => children(useBinding(form, name));

/** A value of the form, for what depends on it. The calling component renders at each change: keep it small. */
export const useFormValue = <Values extends FieldValues, Output, Name extends FieldPath<Values>>(
  { control }: BoundForm<Values, Output>,
  name: Name,
) => useWatch({ control, name });
