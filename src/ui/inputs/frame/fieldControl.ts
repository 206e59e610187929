import type { FieldStatus } from "../fieldTypes";

/** The look of the box around a value and its actions. */
export const fieldBoxLook =
  "flex min-h-10 w-full min-w-0 items-center rounded-control border bg-surface transition-colors pointer-coarse:min-h-11 " +
  "has-[.field-value:focus-visible]:outline-2 has-[.field-value:focus-visible]:-outline-offset-1 has-[.field-value:focus-visible]:outline-accent " +
  "has-[.field-value:disabled]:border-line has-[.field-value:disabled]:bg-canvas has-[.field-value[readonly]]:bg-canvas";

/** The look of what holds the value inside the box: a native control, or a select's trigger. */
export const fieldValueLook =
  "field-value min-w-0 flex-1 self-stretch rounded-control bg-transparent px-3 outline-none placeholder:text-muted disabled:text-muted [&::-webkit-inner-spin-button]:appearance-none [&[type=color]]:h-9 [&[type=color]]:px-1";

/** The look of an icon's button inside the box. */
export const fieldActionLook =
  "flex min-w-9 shrink-0 items-center justify-center gap-1 self-stretch rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:min-w-11";

export const descriptionIdOf = (controlId: string) => `${controlId}-description`;
export const infoIdOf = (controlId: string) => `${controlId}-info`;
export const errorIdOf = (controlId: string) => `${controlId}-error`;

/** The caller's status, else "invalid" with an error and "valid" with a value. */
export const statusOfValue = (status: FieldStatus | undefined, error: string | undefined, hasValue: boolean) => {
  if (status !== undefined) return status;
  if (error) return "invalid";
  return hasValue ? "valid" : undefined;
};

type FieldControl = {
  id: string;
  isInvalid: boolean;
  error?: string;
  labelInfo?: string;
  /** The id of a text that also explains the field. */
  descriptionId?: string;
  required?: boolean;
  className?: string;
};

/** The id, ARIA attributes and classes of a control inside a `FieldFrame`. */
export const fieldControlProps = ({
  id,
  isInvalid,
  error,
  labelInfo,
  descriptionId,
  required,
  className = "",
}: FieldControl) => ({
  id,
  "aria-required": required || undefined,
  "aria-invalid": isInvalid || undefined,
  "aria-describedby":
    [labelInfo && infoIdOf(id), descriptionId, error && errorIdOf(id)].filter(Boolean).join(" ") || undefined,
  className: `${fieldValueLook} ${className}`,
});
