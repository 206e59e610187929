import { ChevronDown } from "lucide-react";
import { useId } from "react";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { FieldFrame } from "@/ui/inputs/frame/FieldFrame";
import { fieldControlProps } from "@/ui/inputs/frame/fieldControl";

type PlainSelectProps = {
  label: string;
  isLabelHidden?: boolean;
  value: string;
  options: readonly SelectOption[];
  disabled?: boolean;
  onChange: (value: string) => void;
};

/** The browser's own select, in the frame of the other fields. */
export const PlainSelect = ({ label, isLabelHidden, value, options, disabled, onChange }: PlainSelectProps) => {
  const id = useId();
  return (
    <FieldFrame
      controlId={id}
      mode="label"
      label={isLabelHidden ? undefined : label}
      hasValue={value !== ""}
      controlClassName="relative"
    >
      <select
        {...fieldControlProps({
          id,
          isInvalid: false,
          className: `w-full appearance-none text-ellipsis pr-7 *:bg-raised ${value ? "" : "text-muted"}`,
        })}
        aria-label={isLabelHidden ? label : undefined}
        value={value}
        disabled={disabled}
        onChange={({ target }) => onChange(target.value)}
      >
        {options.map((option) => (
          <option key={option.value} value={option.value}>
            {option.label}
          </option>
        ))}
      </select>
      <ChevronDown
        size={18}
        strokeWidth={1.75}
        className="pointer-events-none absolute right-2 text-muted"
        aria-hidden
      />
    </FieldFrame>
  );
};
