import { useEffectEvent, useLayoutEffect } from "react";
import { explainUnclear, type NumberKind, readNumber, writeNumber } from "@/core/values/readNumber";
import { useTypedText } from "./useTypedText";

/** A number, or a decimal text such as "12.5", in which some records keep theirs. */
export type NumberValue = number | string | null | undefined;

type TypedNumberOptions = {
  name?: string;
  value: NumberValue;
  onChange: (value: number | null) => void;
  kind: NumberKind;
  /** Refuses a minus sign: left out, it would make a charge of a credit. */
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

/** What `NumberInput` and `CurrencyField` share. */
export const useTypedNumber = ({
  value,
  kind,
  isUnsigned,
  emptied,
  write = writeNumber,
  ...field
}: TypedNumberOptions) => {
  const isRefusedSign = (text: string) => isUnsigned && Number(readNumber(text, kind)) < 0;
  const typed = useTypedText({
    ...field,
    value: toNumber(value),
    write: (number) => (number === null ? "" : write(number)),
    read: ({ value: text }) => {
      const number = readNumber(text, kind);
      return isRefusedSign(text) || (number === null && emptied) ? "unclear" : number;
    },
    explain: (text) => {
      if (isRefusedSign(text)) return "Ce montant ne peut pas être négatif.";
      return text.trim() || !emptied ? explainUnclear(text, kind) : emptied;
    },
  });

  const { isTyping, input } = typed;
  // A number that arrives in the field takes its selection away: the first figure would be added to it, not replace it.
  const selectArrived = useEffectEvent((text: string) => {
    const field = input.ref.current;
    if (text && !isTyping && field === document.activeElement) field?.select();
  });
  useLayoutEffect(() => selectArrived(input.value), [input.value]);
  return typed;
};
