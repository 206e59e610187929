import { type ComponentProps, type InputEvent, type ReactNode, useId } from "react";
import type { FieldMode, FieldStatus } from "./fieldTypes";
import { FieldFrame } from "./frame/FieldFrame";
import { fieldControlProps } from "./frame/fieldControl";
import { useWritingAids } from "./frame/useWritingAids";

type InputProps = Omit<ComponentProps<"input">, "value"> & {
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

/** A device set to English drops the comma from a number field: "12,5" would become 125. */
const acceptDecimalComma = (event: InputEvent) => {
  if (!/^[^.,]*,[^.,]*$/.test(event.data)) return;
  // The only way to insert at the caret: a number field has no selection API.
  if (document.execCommand("insertText", false, event.data.replace(",", "."))) event.preventDefault();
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
        // Scrolling the page must not change the figure that the pointer happens to be over.
        onWheel={type === "number" ? (event) => event.currentTarget.blur() : undefined}
        onBeforeInput={type === "number" ? acceptDecimalComma : undefined}
        // With room for a longer year, the hour typed after it would go into the year.
        max={type === "datetime-local" ? "9999-12-31T23:59" : undefined}
        {...rest}
        {...writingAids}
      />
    </FieldFrame>
  );
};
