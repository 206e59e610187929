import { type ComponentProps, useId } from "react";
import type { FieldMode, FieldStatus } from "./fieldTypes";
import { FieldFrame } from "./frame/FieldFrame";
import { fieldControlProps, statusOfValue } from "./frame/fieldControl";
import { useWritingAids } from "./frame/useWritingAids";

type TextAreaProps = Omit<ComponentProps<"textarea">, "value" | "onChange"> & {
  value?: string | null;
  onChange: (text: string) => void;
  label?: string;
  error?: string;
  status?: FieldStatus;
  mode?: FieldMode;
};

export const TextArea = ({
  id,
  value,
  onChange,
  label,
  error,
  status,
  mode = "floating",
  placeholder,
  required,
  rows = 4,
  className = "",
  "aria-describedby": descriptionId,
  ...rest
}: TextAreaProps) => {
  const generatedId = useId();
  const areaId = id ?? generatedId;
  const text = value ?? "";
  const shownStatus = statusOfValue(status, error, text !== "");
  const writingAids = useWritingAids(rest, true);
  return (
    <FieldFrame
      controlId={areaId}
      {...{ mode, error, required }}
      label={mode === "label" ? label : undefined}
      status={shownStatus}
      hasValue={text !== ""}
      className="input-textarea"
    >
      {mode === "floating" && label && (
        <label htmlFor={areaId} className="sr-only">
          {label}
        </label>
      )}
      <textarea
        value={text}
        rows={rows}
        placeholder={placeholder || (mode === "floating" ? label : "")}
        onChange={(event) => onChange(event.target.value)}
        required={required}
        {...fieldControlProps({
          id: areaId,
          isInvalid: shownStatus === "invalid",
          error,
          descriptionId,
          required,
          className: `py-2 ${className}`,
        })}
        {...rest}
        {...writingAids}
      />
    </FieldFrame>
  );
};
