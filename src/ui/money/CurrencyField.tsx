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

  // Without decimals, "125.0" may become "125.000" or "125.0k": it is shown as typed until the field is left.
  const [typed, setTyped] = useState("");
  const toAmount = (shownText: string) => (fractionDigits > 0 ? shownText : shownText.replace(/\..*/, ""));
  const change = (next = "") => {
    setTyped(next);
    onChange(toAmount(next));
  };

  const shown = isSameAmount(toAmount(typed), text) ? typed : text;

  const normalize = (raw: string) => {
    const amount = normalizeAmountText(raw) ?? shown;
    return fractionDigits > 0 ? amount : amount.replace(/^([1-9]\d*)\.(\d{3})$/, "$1$2");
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
        value={shown.replace(".", ",")}
        onValueChange={(next) => change(next?.replace(",", "."))}
        onBeforeInput={refuseUnclearText}
        transformRawValue={(raw) => normalize(raw).replace(".", ",")}
        intlConfig={plainFigures}
        decimalSeparator=","
        disableGroupSeparators
        allowNegativeValue={false}
        decimalsLimit={fractionDigits || 2}
        formatValueOnBlur={false}
        placeholder={mode === "floating" ? placeholder.trim() : label}
        {...fieldControlProps({
          id: inputId,
          isInvalid: status === "invalid" || Boolean(error),
          error,
          required: rest.required,
          className,
        })}
        {...rest}
        onBlur={(event) => {
          setTyped("");
          rest.onBlur?.(event);
        }}
      />
      <span className="currency-field-devise shrink-0 pr-3 text-muted" aria-hidden>
        {symbol}
      </span>
    </FieldFrame>
  );
};

/** The figures stand as they are typed, whatever the language of the phone. */
const plainFigures = { locale: "en-US" };
