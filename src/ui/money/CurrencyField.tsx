import { type ComponentProps, useId } from "react";
import { amountKind, describeAccountingAmount } from "@/core/values/accountingAmount";
import { writeNumber } from "@/core/values/readNumber";
import type { FieldMode, FieldStatus } from "@/ui/inputs/fieldTypes";
import { FieldFrame } from "@/ui/inputs/frame/FieldFrame";
import { descriptionIdOf, fieldControlProps } from "@/ui/inputs/frame/fieldControl";
import { type NumberValue, useTypedNumber } from "@/ui/inputs/frame/useTypedNumber";

type CurrencyFieldProps = Omit<ComponentProps<"input">, "value" | "onChange" | "onBlur" | "type" | "ref"> & {
  value: NumberValue;
  onChange: (amount: number | null) => void;
  placeholder: string;
  currency: string;
  /** Whether an amount in a currency without decimals keeps the cents that somebody writes. */
  keepsCents?: boolean;
  emptied?: string;
  label?: string;
  /** Stands under the field. */
  description?: string;
  error?: string;
  status?: FieldStatus;
  mode?: FieldMode;
};

/** "12,50", as on a receipt. */
const writeAmount = (amount: number) => writeNumber(amount).replace(/,\d$/, (decimal) => `${decimal}0`);

/** "1 250 000": what nobody can type over is written as in lists. */
const writeLockedAmount = (amount: number) =>
  writeAmount(amount).replace(/\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, "\u202f"));

export const CurrencyField = ({
  id,
  value,
  onChange,
  placeholder,
  currency,
  keepsCents,
  emptied,
  label = placeholder.trim(),
  description,
  error,
  status,
  mode = "floating",
  className,
  ...rest
}: CurrencyFieldProps) => {
  const generatedId = useId();
  const inputId = id ?? generatedId;
  if (!placeholder.trim()) throw new Error("missingCurrencyFieldPlaceholder");
  const typed = useTypedNumber({
    ...rest,
    value,
    onChange,
    kind: amountKind(currency, keepsCents),
    isUnsigned: true,
    emptied,
    write: rest.disabled ? writeLockedAmount : writeAmount,
  });
  const shownError = typed.error ?? error;

  return (
    <FieldFrame
      controlId={inputId}
      {...{ label, mode, status, description }}
      error={shownError}
      required={rest.required}
      hasValue={typed.input.value.trim() !== ""}
      controlClassName="currency-field-control"
      data-currency-field="true"
    >
      <input
        inputMode="decimal"
        autoComplete="off"
        placeholder={mode === "floating" ? placeholder.trim() : label}
        // The first figure replaces the amount that stands there: added to it, it would make another one.
        onFocus={({ target }) => target.select()}
        {...fieldControlProps({
          id: inputId,
          isInvalid: status === "invalid" || Boolean(shownError),
          error: shownError,
          descriptionId: description && descriptionIdOf(inputId),
          required: rest.required,
          className,
        })}
        {...rest}
        {...typed.input}
      />
      <span className="currency-field-devise shrink-0 pr-3 text-muted" aria-hidden>
        {describeAccountingAmount(0, currency).symbol}
      </span>
    </FieldFrame>
  );
};
