import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import type { NumberValue } from "../inputs/frame/useTypedNumber";
import { useAccountingCurrency } from "../money/AccountingCurrencyProvider";
import { CurrencyField } from "../money/CurrencyField";
import { type BindingProps, type BoundProp, useBinding } from "./Field";

type AmountFieldProps<Values extends FieldValues, Output> = BindingProps<Values, Output, NumberValue> &
  Omit<ComponentProps<typeof CurrencyField>, BoundProp | "currency" | "placeholder" | "mode"> & {
    label: string;
    /** The value of an empty field. By default null or, where it is required, NaN, which `v.number` refuses. */
    whenEmpty?: number | null;
  };

/** An amount in the workspace’s currency. */
export const AmountField = <Values extends FieldValues, Output>({
  form,
  name,
  label,
  required,
  whenEmpty = required ? Number.NaN : null,
  ...props
}: AmountFieldProps<Values, Output>) => {
  const currency = useAccountingCurrency();
  const field = useBinding(form, name);
  return (
    <CurrencyField
      {...props}
      {...field}
      required={required}
      mode="label"
      placeholder={label}
      currency={currency}
      onChange={(amount) => field.onChange(amount ?? whenEmpty)}
    />
  );
};
