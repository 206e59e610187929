import { useId } from "react";

type RadioCardsProps<Value> = {
  label: string;
  options: readonly { value: Value; label: string; description: string }[];
  value: Value | null;
  error?: string;
  onChange: (value: Value) => void;
};

/** One required choice among a few, each with the sentence that explains it. */
export const RadioCards = <Value,>({ label, options, value, error, onChange }: RadioCardsProps<Value>) => {
  const name = useId();
  return (
    <fieldset className="flex min-w-0 flex-col gap-2">
      <legend className="mb-2 text-muted text-sm">{label}</legend>
      {options.map((option, index) => (
        <div
          key={option.label}
          className="rounded-control border border-line has-checked:border-accent has-checked:bg-accent-soft"
        >
          <label className="flex cursor-pointer items-center gap-3 px-3 pt-3">
            <input
              type="radio"
              name={name}
              required
              aria-describedby={`${name}-${index}`}
              aria-invalid={error !== undefined}
              checked={value === option.value}
              onChange={() => onChange(option.value)}
              className="size-5 shrink-0 accent-accent"
            />
            {option.label}
          </label>
          <p id={`${name}-${index}`} className="pr-3 pb-3 pl-11 text-muted text-sm">
            {option.description}
          </p>
        </div>
      ))}
      <p className="inscriptions-message-erreurs empty:hidden">{error}</p>
    </fieldset>
  );
};
