import type { ComponentProps } from "react";
import { Input } from "@/ui/inputs/Input";

/** The field of an e-mail address, which no keyboard should mend. */
export const EmailInput = (props: Omit<ComponentProps<typeof Input>, "type">) => (
  <Input {...props} type="email" autoComplete="email" autoCapitalize="none" spellCheck={false} required />
);
