import { explainUnclear, type NumberKind, readNumber, writeNumber } from "@/core/values/readNumber";
import { useTypedText } from "./useTypedText";

/** A number, or a decimal text such as "12.5", in which some records keep theirs. */
export type NumberValue = number | string | null | undefined;

type TypedNumberOptions = {
  value: NumberValue;
  onChange: (value: number | null) => void;
  kind: NumberKind;
  /** Whether a minus sign says nothing. */
  isUnsigned?: boolean;
  write?: (number: number) => string;
  disabled?: boolean;
};

const toNumber = (value: NumberValue) => {
  const number = value === "" || value === null ? Number.NaN : Number(value);
  return Number.isNaN(number) ? null : number;
};

/** What `NumberInput` and `CurrencyField` share. */
export const useTypedNumber = ({
  value,
  onChange,
  kind,
  isUnsigned,
  write = writeNumber,
  disabled,
}: TypedNumberOptions) =>
  useTypedText({
    value: toNumber(value),
    onChange,
    write: (number) => (number === null ? "" : write(number)),
    read: ({ value: text }) => {
      const number = readNumber(text, kind);
      return typeof number === "number" && isUnsigned ? Math.abs(number) : number;
    },
    explain: (text) => explainUnclear(text, kind),
    disabled,
  });
