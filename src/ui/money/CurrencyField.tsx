import { type ComponentProps, type InputEvent, useId, useState } from "react";
import CurrencyInput from "react-currency-input-field";
import { describeAccountingAmount } from "@/core/values/accountingAmount";
import type { FieldMode, FieldStatus } from "@/ui/inputs/fieldTypes";
import { FieldFrame } from "@/ui/inputs/frame/FieldFrame";
import { fieldControlProps } from "@/ui/inputs/frame/fieldControl";
import { isAmbiguousAmount, normalizeAmountText } from "./normalizeAmountText";

type CurrencyFieldProps = Omit<ComponentProps<typeof CurrencyInput>, "value" | "onChange"> & {
  value: string | number | null;
  /** Gets the amount as it is being typed, such as "12." or ".5": keep the text, and convert it when it is used. */
  onChange: (amount: string) => void;
  placeholder: string;
  currency: string;
  label?: string;
  error?: string;
  status?: FieldStatus;
  mode?: FieldMode;
};

const isSameAmount = (typed: string, text: string) => typed !== "" && text !== "" && Number(typed) === Number(text);

export const CurrencyField = ({
  id,
  value,
  onChange,
  placeholder,
  currency,
  label = placeholder.trim(),
  error,
  status,
  mode = "floating",
  className,
  ...rest
}: CurrencyFieldProps) => {
  const generatedId = useId();
  const inputId = id ?? generatedId;
  const { symbol, fractionDigits } = describeAccountingAmount(0, currency);
  if (!placeholder.trim()) throw new Error("missingCurrencyFieldPlaceholder");
  const text = String(value ?? "");

  // What is shown may end with a point that the amount hasn't: a "12,5" typed in ariary is 12, and never 125.
  const [typed, setTyped] = useState("");
  const change = (next = "") => {
    setTyped(next);
    onChange(fractionDigits > 0 ? next : next.replace(".", ""));
  };

  const shown = isSameAmount(typed, text) ? typed : text;

  const normalize = (raw: string) => {
    const amount = normalizeAmountText(raw) ?? shown;
    return fractionDigits > 0 ? amount : amount.replace(/\.\d+\s*$/, ".");
  };
  const refuseUnclearText = (event: InputEvent<HTMLInputElement>) => {
    const { value: before, selectionStart, selectionEnd } = event.currentTarget;
    const after = before.slice(0, selectionStart ?? 0) + event.data + before.slice(selectionEnd ?? 0);
    const isPasted = event.data.length > 1;
    if (normalizeAmountText(after) === null || (isPasted && isAmbiguousAmount(after, fractionDigits))) {
      event.preventDefault();
    }
  };

  return (
    <FieldFrame
      controlId={inputId}
      {...{ label, mode, status, error }}
      required={rest.required}
      hasValue={text.trim() !== ""}
      controlClassName="currency-field-control"
      data-currency-field="true"
    >
      <CurrencyInput
        value={shown}
        onValueChange={change}
        onBeforeInput={refuseUnclearText}
        transformRawValue={normalize}
        intlConfig={plainFigures}
        decimalSeparator="."
        disableGroupSeparators
        allowNegativeValue={false}
        decimalsLimit={fractionDigits}
        formatValueOnBlur={false}
        placeholder={mode === "floating" ? placeholder.trim() : label}
        {...fieldControlProps({
          id: inputId,
          isInvalid: status === "invalid",
          error,
          required: rest.required,
          className,
        })}
        {...rest}
      />
      <span className="currency-field-devise shrink-0 pr-3 text-muted" aria-hidden>
        {symbol}
      </span>
    </FieldFrame>
  );
};

/** The field shows the figures as they are typed, whatever the language of the phone. */
const plainFigures = { locale: "en-US" };
