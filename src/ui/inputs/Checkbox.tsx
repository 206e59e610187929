import { useId } from "react";

type CheckboxProps = {
  label: string;
  hint?: string;
  value?: boolean;
  disabled?: boolean;
  onChange?: (isChecked: boolean) => void;
};

export const Checkbox = ({ label, hint, value = false, disabled, onChange }: CheckboxProps) => {
  const hintId = useId();
  return (
    <div>
      <label className="flex min-h-10 cursor-pointer items-center gap-3">
        <input
          type="checkbox"
          checked={value}
          disabled={disabled}
          aria-describedby={hint && hintId}
          onChange={({ target }) => onChange?.(target.checked)}
          className="size-5 shrink-0 accent-accent"
        />
        {label}
      </label>
      {hint && (
        <p id={hintId} className="pl-8 text-muted text-sm">
          {hint}
        </p>
      )}
    </div>
  );
};
