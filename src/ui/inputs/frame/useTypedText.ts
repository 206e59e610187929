import { type FocusEvent, type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import { useFieldText } from "../../form/texts/useFieldText";

type TypedTextOptions<Value> = {
  name?: string;
  value: Value;
  onChange: (value: Value) => void;
  /** The value as the field shows it. */
  write: (value: Value) => string;
  read: (input: HTMLInputElement) => Value | "unclear";
  /** What to do about an unclear text. */
  explain: (text: string) => string;
  disabled?: boolean;
};

const deletingKeys = ["Backspace", "Delete"];

/**
 * For an input whose value is no text. What somebody types stays as it stands until they leave the field, which then
 * shows what was understood. An unclear text leaves the former value, not what could be read halfway through it.
 */
export const useTypedText = <Value>(options: TypedTextOptions<Value>) => {
  const { value, onChange, write, read, explain } = options;
  const { typed, type, leave } = useFieldText(options);
  /** The last clear value that the field was left with. */
  const former = useRef(value);
  const element = useRef<HTMLInputElement>(null);

  const take = (input: HTMLInputElement) => {
    if (!typed) former.current = value;
    const answer = read(input);
    const isUnclear = answer === "unclear";
    const newValue = isUnclear ? former.current : answer;
    const problem = isUnclear ? explain(input.value) : undefined;
    type({ text: input.value, value: newValue, problem });
    if (!isUnclear || newValue !== value) onChange(newValue);
  };
  /** Of a date without its month, the browser tells neither the beginning nor, after a deleting key, the end. */
  const followDate = (input: HTMLInputElement, key = "") => {
    const isBegun = input.validity.badInput;
    if (!input.value && isBegun !== Boolean(typed?.problem) && (isBegun || deletingKeys.includes(key))) take(input);
  };

  // Such a date stands in the browser's own field alone, which neither forgets it by itself nor can be given it again.
  const isTyping = typed !== null;
  const matchBegunDate = useEffectEvent((input: HTMLInputElement, isTyping: boolean) => {
    if (!isTyping && input.validity.badInput) input.value = "";
    // In place of a former date; an empty field still says that it was begun.
    if (typed?.problem && value && read(input) !== "unclear") type(null);
  });
  useEffect(() => {
    if (element.current) matchBegunDate(element.current, isTyping);
  }, [isTyping]);

  return {
    error: typed?.isTold ? typed.problem : undefined,
    isTyping,
    input: {
      value: typed?.text ?? write(value),
      ref: element,
      onChange: ({ target }: { target: HTMLInputElement }) => take(target),
      onKeyUp: ({ currentTarget, key }: KeyboardEvent<HTMLInputElement>) => followDate(currentTarget, key),
      onBlur: ({ currentTarget }: FocusEvent<HTMLInputElement>) => {
        followDate(currentTarget);
        leave();
      },
    },
  };
};
