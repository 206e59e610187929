/*
 * Connects the password input for a new account to a form field by name. The fixed props come
 * after the caller's texts, so the length limit, the autocomplete hint and the required mark hold
 * wherever it is used.
 */
import { type FieldValues, useController } from "react-hook-form";
import { PasswordInput } from "@/account/signIn/PasswordInput";
import type { BindingProps } from "@/ui/form/Field";
import { longestPassword } from "./passwordRules";

export const NewPasswordField = <Values extends FieldValues, Output>({
  form,
  name,
  ...texts
}: BindingProps<Values, Output, string> & { label: string; placeholder: string }) => {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <PasswordInput
      {...texts}
      mode="label"
      name={name}
      autoComplete="new-password"
      maxLength={longestPassword}
      required
      value={field.value}
      onChange={field.onChange}
      error={fieldState.error?.message}
    />
  );
};
