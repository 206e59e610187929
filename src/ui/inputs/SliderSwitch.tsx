import { type ReactNode, useId } from "react";

type SliderSwitchProps = {
  /** Undefined until it is known: the switch then shows neither state. */
  checked: boolean | undefined;
  onChange: (on: boolean) => void;
  label: ReactNode;
  /** Puts the switch before its label: in a column, where labels differ in length, the switches line up. */
  isFirst?: boolean;
  disabled?: boolean;
  id?: string;
  title?: string;
};

export const SliderSwitch = ({
  checked,
  onChange,
  label,
  isFirst = false,
  disabled = false,
  id,
  title,
}: SliderSwitchProps) => {
  const generatedId = useId();
  const checkboxId = id ?? generatedId;
  return (
    <label
      htmlFor={checkboxId}
      title={title}
      className={`group inline-flex min-h-10 cursor-pointer items-center gap-3 has-disabled:cursor-default has-disabled:opacity-55 pointer-coarse:min-h-11 ${isFirst ? "flex-row-reverse" : ""}`}
    >
      {label}
      <input
        id={checkboxId}
        type="checkbox"
        checked={Boolean(checked)}
        disabled={disabled}
        onChange={(event) => onChange(event.target.checked)}
        className="peer sr-only"
      />
      <span
        aria-hidden
        className="flex h-6 w-10 shrink-0 items-center rounded-full border border-transparent bg-muted p-px outline-accent outline-offset-2 transition-colors peer-checked:bg-mark peer-focus-visible:outline-2 forced-colors:not-peer-checked:bg-[Canvas]"
      >
        {checked !== undefined && (
          <span className="size-5 rounded-full bg-surface transition-transform group-has-checked:translate-x-4 forced-colors:bg-[ButtonText] forced-colors:group-has-checked:bg-[Canvas]" />
        )}
      </span>
    </label>
  );
};
