import { type ComponentProps, type ReactNode, useId } from "react";
import type { FieldMode, FieldStatus } from "./fieldTypes";
import { FieldFrame } from "./frame/FieldFrame";
import { fieldControlProps } from "./frame/fieldControl";
import { useWritingAids } from "./frame/useWritingAids";

/** Without "number", which hides what it can’t read: see `NumberInput`. Dates have a `DateInput`. */
type InputType =
  "text" | "file" | "search" | "email" | "url" | "tel" | "password" | "color" | "date" | "datetime-local" | "month";

/** With room for a longer year, what is typed after it would go into the year. */
const lastDates: { [Type in InputType]?: string } = {
  date: "9999-12-31",
  month: "9999-12",
  "datetime-local": "9999-12-31T23:59",
};

type InputProps = Omit<ComponentProps<"input">, "value" | "type"> & {
  type?: InputType;
  value?: string | number | null;
  label?: string;
  labelInfo?: string;
  /** Shown at the end of the label row, in `label` mode only. */
  labelAction?: ReactNode;
  /** Shown inside the field, at its end. */
  inputAction?: ReactNode;
  error?: string;
  status?: FieldStatus;
  mode?: FieldMode;
};

export const Input = ({
  id,
  type = "text",
  value,
  label,
  labelInfo,
  labelAction,
  inputAction,
  error,
  status,
  mode = "floating",
  placeholder,
  required,
  className,
  "aria-describedby": descriptionId,
  ...rest
}: InputProps) => {
  const generatedId = useId();
  const inputId = id ?? generatedId;
  const shownStatus = error ? "invalid" : status;
  const writingAids = useWritingAids(rest, type === "text" || type === "search");
  return (
    <FieldFrame
      controlId={inputId}
      {...{ label, labelInfo, labelAction, inputAction, mode, error, required }}
      status={shownStatus}
      hasValue={Boolean(value ?? rest.defaultValue)}
    >
      <input
        type={type}
        value={value === null ? "" : value}
        placeholder={mode === "floating" || label ? placeholder : undefined}
        // An empty date would be announced as invalid before anybody has touched it.
        required={required && !type.startsWith("date")}
        {...fieldControlProps({
          id: inputId,
          isInvalid: shownStatus === "invalid",
          error,
          labelInfo,
          descriptionId,
          required,
          className,
        })}
        max={lastDates[type]}
        {...rest}
        {...writingAids}
      />
    </FieldFrame>
  );
};
