/*
 * Sets the rules of a new password after the caller's props, which can therefore override only the
 * mode.
 */
import type { ComponentProps } from "react";
import { PasswordInput } from "@/account/signIn/PasswordInput";
import { longestPassword } from "./passwordRules";

export const NewPasswordInput = (props: ComponentProps<typeof PasswordInput>) => (
  <PasswordInput mode="label" {...props} autoComplete="new-password" maxLength={longestPassword} required />
);
