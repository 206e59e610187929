import { selectOnPress } from "@/ui/inputs/selectOnPress";

const slots = [0, 1, 2, 3, 4, 5];

/** The digits of a six-digit code, also when it is pasted as "123 456". */
export const readTypedCode = (text: string) => text.replace(/[^0-9]/g, "").slice(0, 6);

type VerificationCodeInputProps = {
  id: string;
  name: string;
  value: string;
  onChange: (code: string) => void;
  label: string;
  error?: string;
  required?: boolean;
};

/** The field of a six-digit code. One invisible input over the drawn slots, so that pasting and autofill work. */
export const VerificationCodeInput = ({
  id,
  name,
  value,
  onChange,
  label,
  error,
  required = true,
}: VerificationCodeInputProps) => (
  <div>
    <label htmlFor={id} className="text-sm text-muted">
      {label}
    </label>
    <div className="group relative mt-1">
      <div aria-hidden className="grid grid-cols-6 gap-2">
        {slots.map((slot) => (
          <span
            key={slot}
            data-next={slot === Math.min(value.length, 5)}
            className="grid h-12 place-items-center rounded-control border border-field-line bg-surface group-has-aria-invalid:border-danger text-xl font-semibold group-focus-within:data-[next=true]:border-accent group-focus-within:data-[next=true]:ring-1 group-focus-within:data-[next=true]:ring-accent"
          >
            {value[slot]}
          </span>
        ))}
      </div>
      {/* No maximum length: it would cut "123 456" before its space is taken out. */}
      <input
        id={id}
        name={name}
        value={value}
        onChange={(event) => onChange(readTypedCode(event.target.value))}
        // The next code replaces one that was refused. One that lacks a figure goes on.
        {...(value.length === 6 && selectOnPress)}
        aria-label={label}
        aria-invalid={Boolean(error)}
        aria-describedby={error && `${id}-error`}
        required={required}
        inputMode="numeric"
        autoComplete="one-time-code"
        pattern="[0-9]{6}"
        className="absolute inset-0 size-full opacity-0"
      />
    </div>
    {error && (
      <p id={`${id}-error`} role="alert" className="mt-1 text-sm text-danger">
        {error}
      </p>
    )}
  </div>
);
