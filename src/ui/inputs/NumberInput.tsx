import type { ComponentProps } from "react";
import { type NumberValue, useTypedNumber } from "./frame/useTypedNumber";
import { Input } from "./Input";

type NumberInputProps = Omit<
  ComponentProps<typeof Input>,
  "value" | "onChange" | "onBlur" | "type" | "ref" | "min" | "max" | "step"
> & {
  value: NumberValue;
  onChange: (value: number | null) => void;
  /** How many decimals the number may have: none for a count, three for a quantity. */
  decimals?: number;
  emptied?: string;
};

/** A number as people write it. Amounts of money have a `CurrencyField`. */
export const NumberInput = ({ value, onChange, decimals = 0, emptied, error, ...props }: NumberInputProps) => {
  const typed = useTypedNumber({ ...props, value, onChange, kind: { decimals }, emptied });
  return (
    <Input
      mode="label"
      autoComplete="off"
      spellCheck={false}
      inputMode={decimals > 0 ? "decimal" : "numeric"}
      // The first figure replaces the number that stands there.
      onFocus={({ target }) => target.select()}
      {...props}
      {...typed.input}
      error={typed.error ?? error}
    />
  );
};
