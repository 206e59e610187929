import { useState } from "react";
import { useAccountingCurrency } from "./AccountingCurrencyProvider";
import { CurrencyField } from "./CurrencyField";

type MoneyInputProps = {
  value: number;
  onChange: (amount: number) => void;
  error?: string;
  label?: string;
  placeholder: string;
  required?: boolean;
};

/** The form holds a number; until the field is left it shows the text, which may be empty or end with a point. */
export const MoneyInput = ({ value, onChange, ...field }: MoneyInputProps) => {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <CurrencyField
      {...field}
      mode="label"
      currency={useAccountingCurrency()}
      value={typed ?? value}
      onChange={(text) => {
        setTyped(text);
        if (Number.isFinite(Number(text))) onChange(Number(text));
      }}
      onFocus={({ target }) => value === 0 && target.select()}
      onBlur={() => setTyped(null)}
    />
  );
};
