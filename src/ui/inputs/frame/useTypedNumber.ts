import { explainUnclear, type NumberKind, readNumber, writeNumber } from "@/core/values/readNumber";
import { useTypedText } from "./useTypedText";

/** A number, or a decimal text such as "12.5", in which some records keep theirs. */
export type NumberValue = number | string | null | undefined;

type TypedNumberOptions = {
  name?: string;
  value: NumberValue;
  onChange: (value: number | null) => void;
  kind: NumberKind;
  /** Whether a minus sign is left out. */
  isUnsigned?: boolean;
  /** What is said of an emptied field, which then keeps its number. By default it has none. */
  emptied?: string;
  write?: (number: number) => string;
  disabled?: boolean;
};

const toNumber = (value: NumberValue) => {
  const number = value === "" || value === null ? Number.NaN : Number(value);
  return Number.isNaN(number) ? null : number;
};

/** Somebody who writes "-5000" sees at once that it will be 5000. The caret stays where it is. */
const dropSign = (input: HTMLInputElement) => {
  const sign = /^\s*[-−–]/.exec(input.value)?.[0];
  if (!sign) return;
  const caret = Math.max((input.selectionStart ?? 0) - sign.length, 0);
  input.value = input.value.slice(sign.length);
  input.setSelectionRange(caret, caret);
};

/** What `NumberInput` and `CurrencyField` share. */
export const useTypedNumber = ({
  value,
  kind,
  isUnsigned,
  emptied,
  write = writeNumber,
  ...field
}: TypedNumberOptions) =>
  useTypedText({
    ...field,
    value: toNumber(value),
    write: (number) => (number === null ? "" : write(number)),
    read: (input) => {
      if (isUnsigned) dropSign(input);
      const number = readNumber(input.value, kind);
      if (number === null && emptied) return "unclear";
      return typeof number === "number" && isUnsigned ? Math.abs(number) : number;
    },
    explain: (text) => (text.trim() || !emptied ? explainUnclear(text, kind) : emptied),
  });
