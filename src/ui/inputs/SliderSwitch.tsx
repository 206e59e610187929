import { type ReactNode, useId } from "react";

type SliderSwitchProps = {
  checked: boolean;
  onChange: (on: boolean) => void;
  label: ReactNode;
  disabled?: boolean;
  id?: string;
  title?: string;
};

export const SliderSwitch = ({ checked, onChange, label, disabled = false, id, title }: SliderSwitchProps) => {
  const generatedId = useId();
  const checkboxId = id ?? generatedId;
  return (
    <label
      htmlFor={checkboxId}
      title={title}
      className="group inline-flex min-h-10 cursor-pointer items-center gap-3 has-disabled:cursor-default has-disabled:opacity-55 pointer-coarse:min-h-11"
    >
      {label}
      <input
        id={checkboxId}
        type="checkbox"
        checked={checked}
        disabled={disabled}
        onChange={(event) => onChange(event.target.checked)}
        className="peer sr-only"
      />
      <span
        aria-hidden
        className="flex h-6 w-10 shrink-0 items-center rounded-full border border-transparent bg-muted p-px outline-accent outline-offset-2 transition-colors peer-checked:bg-mark peer-focus-visible:outline-2 forced-colors:not-peer-checked:bg-[Canvas]"
      >
        <span className="size-5 rounded-full bg-surface transition-transform group-has-checked:translate-x-4 forced-colors:bg-[ButtonText] forced-colors:group-has-checked:bg-[Canvas]" />
      </span>
    </label>
  );
};
