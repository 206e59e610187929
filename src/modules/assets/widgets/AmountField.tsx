import { type FieldValues, useController } from "react-hook-form";
import type { BindingProps } from "@/ui/form/Field";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { CurrencyField } from "@/ui/money/CurrencyField";

type AmountFieldProps<Values extends FieldValues, Output> = BindingProps<
  Values,
  Output,
  string | number | null | undefined
> & { label: string; required?: boolean };

/** An amount in the workspace’s currency. The form holds the text as it is typed, and its schema reads it. */
export const AmountField = <Values extends FieldValues, Output>({
  form,
  name,
  label,
  required,
}: AmountFieldProps<Values, Output>) => {
  const currency = useAccountingCurrency();
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <CurrencyField
      mode="label"
      placeholder={label}
      currency={currency}
      required={required}
      value={field.value ?? ""}
      onChange={field.onChange}
      error={fieldState.error?.message}
    />
  );
};
