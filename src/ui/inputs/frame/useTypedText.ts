import { useState } from "react";

type TypedTextOptions<Value> = {
  value: Value;
  onChange: (value: Value) => void;
  /** The value as the field shows it. */
  write: (value: Value) => string;
  read: (input: HTMLInputElement) => Value | "unclear";
  /** What to do about an unclear text. */
  explain: (text: string) => string;
};

type Typed<Value> = { text: string; value: Value; problem: string; isTold: boolean };

const isSame = (one: unknown, other: unknown) => (one || null) === (other || null);

/**
 * For an input whose value is no text. What somebody types stays as it stands until they leave the field, which then
 * shows what was understood. An unclear text changes no value: it stays, with what to do about it, and makes the input
 * invalid, so that no form is sent with it.
 */
export const useTypedText = <Value>({ value, onChange, write, read, explain }: TypedTextOptions<Value>) => {
  const [typed, setTyped] = useState<Typed<Value> | null>(null);
  // Another value came from elsewhere, and replaces the text.
  const shown = typed && isSame(typed.value, value) ? typed : null;
  const problem = shown?.problem ?? "";
  const tell = () => setTyped(shown && { ...shown, isTold: true });
  return {
    error: shown?.isTold && problem ? problem : undefined,
    input: {
      value: shown?.text ?? write(value),
      ref: (element: HTMLInputElement | null) => element?.setCustomValidity(problem),
      onChange: ({ target }: { target: HTMLInputElement }) => {
        const answer = read(target);
        const isUnclear = answer === "unclear";
        setTyped({
          text: target.value,
          value: isUnclear ? value : answer,
          problem: isUnclear ? explain(target.value) : "",
          isTold: Boolean(shown?.isTold),
        });
        if (!isUnclear) onChange(answer);
      },
      onInvalid: tell,
      onBlur: () => (problem ? tell() : setTyped(null)),
    },
  };
};
