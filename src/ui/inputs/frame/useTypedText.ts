import { useState } from "react";
import { afterPress } from "./afterPress";

type TypedTextOptions<Value> = {
  value: Value;
  onChange: (value: Value) => void;
  /** The value as the field shows it. */
  write: (value: Value) => string;
  read: (input: HTMLInputElement) => Value | "unclear";
  /** What to do about an unclear text. */
  explain: (text: string) => string;
  disabled?: boolean;
};

type Typed<Value> = {
  text: string;
  value: Value;
  /** The last value that stood still, from before this text or a pause in it. */
  formerValue: Value;
  typedAt: number;
  problem: string;
  isTold: boolean;
};

/** After as long a pause a document saves itself, and an unclear text must not take that back. */
const pauseMs = 700;

const isSame = (one: unknown, other: unknown) => (one || null) === (other || null);

/** It has no text that would differ from that of an empty one, and stays. */
const clearBegunDate = (input: HTMLInputElement) => {
  if (input.validity.badInput) input.value = "";
};

/**
 * For an input whose value is no text. What somebody types stays as it stands until they leave the field, which then
 * shows what was understood. An unclear text leaves the former value, not what could be read halfway through it: it
 * stays, with what to do about it, and makes the input invalid, so that no form is sent with it.
 */
export const useTypedText = <Value>({ value, onChange, write, read, explain, disabled }: TypedTextOptions<Value>) => {
  const [typed, setTyped] = useState<Typed<Value> | null>(null);
  // Another value came from elsewhere, and replaces the text; and nobody could mend that of a disabled field.
  const shown = typed && !disabled && isSame(typed.value, value) ? typed : null;
  const problem = shown?.problem ?? "";
  const tell = () => setTyped((current) => current && { ...current, isTold: true });
  const take = (target: HTMLInputElement) => {
    const answer = read(target);
    const isUnclear = answer === "unclear";
    const typedAt = performance.now();
    const isGoingOn = shown && (shown.problem || typedAt - shown.typedAt < pauseMs);
    const formerValue = isGoingOn ? shown.formerValue : value;
    const newValue = isUnclear ? formerValue : answer;
    setTyped({
      text: target.value,
      value: newValue,
      formerValue,
      typedAt,
      problem: isUnclear ? explain(target.value) : "",
      isTold: Boolean(shown?.isTold),
    });
    if (!isUnclear || !isSame(newValue, value)) onChange(newValue);
  };
  return {
    error: shown?.isTold && problem ? problem : undefined,
    input: {
      value: shown?.text ?? write(value),
      ref: (element: HTMLInputElement | null) => {
        if (!element) return;
        element.setCustomValidity(problem);
        element.onreset = () => {
          clearBegunDate(element);
          setTyped(null);
        };
        if (disabled) clearBegunDate(element);
      },
      onChange: ({ target }: { target: HTMLInputElement }) => take(target),
      // Of a date without its month, the browser tells neither the beginning nor the end.
      onKeyUp: ({ currentTarget: target }: { currentTarget: HTMLInputElement }) => {
        if (!target.value && target.validity.badInput !== Boolean(problem)) take(target);
      },
      onInvalid: tell,
      onBlur: () => (problem ? void afterPress(tell) : setTyped(null)),
    },
  };
};
