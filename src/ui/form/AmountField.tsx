import { useState } from "react";
import { type FieldValues, useController } from "react-hook-form";
import { useAccountingCurrency } from "../money/AccountingCurrencyProvider";
import { CurrencyField } from "../money/CurrencyField";
import type { BindingProps } from "./Field";

type AmountFieldProps<Values extends FieldValues, Output> = BindingProps<
  Values,
  Output,
  string | number | null | undefined
> & { label: string; required?: boolean };

/**
 * An amount in the workspace’s currency, which a number field would misread: "1.500.000" as 1.5. The form holds a number.
 * An empty field gives null or, where it is required, NaN, which `v.number` refuses.
 */
export const AmountField = <Values extends FieldValues, Output>({
  form,
  name,
  label,
  required,
}: AmountFieldProps<Values, Output>) => {
  const currency = useAccountingCurrency();
  const { field, fieldState } = useController({ control: form.control, name });
  const [typed, setTyped] = useState("");
  const whenEmpty = required ? Number.NaN : null;
  const toAmount = (text: string) => (text ? Number(text) : whenEmpty);
  const amount = Number.isNaN(field.value) ? "" : field.value;
  return (
    <CurrencyField
      name={name}
      mode="label"
      placeholder={label}
      currency={currency}
      required={required}
      // As it is typed: "," is on the way to ",5".
      value={Object.is(toAmount(typed), field.value) ? typed : (amount ?? "")}
      onChange={(text) => {
        setTyped(text);
        field.onChange(toAmount(text));
      }}
      onFocus={({ target }) => field.value === 0 && target.select()}
      error={fieldState.error?.message}
    />
  );
};
