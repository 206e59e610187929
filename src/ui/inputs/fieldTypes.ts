import type { LucideIcon } from "lucide-react";

/** `floating`: the label stands on the top border of the control. `label`: it stands in a row above. */
export type FieldMode = "floating" | "label";

/** The value's validation state. Any other word, such as "checking", is passed on and has no colour. */
export type FieldStatus = "valid" | "invalid" | "" | (string & {});

export type FieldAvatar = { photoProfil: string | null; name: string; utilisateurId: number | null };

/** An option whose value is the empty text stands for "no value". */
export type SelectOption = {
  value: string | number;
  label: string;
  icon?: LucideIcon;
  avatar?: FieldAvatar;
  /** Shown where it is the present value, and not offered anew. */
  isArchived?: boolean;
};
