import { type ComponentProps, type RefObject, useLayoutEffect, useRef } from "react";

/** What the plain and the international control of `PhoneInput` both take. */
export type PhoneControlProps = Omit<ComponentProps<"input">, "value" | "onChange" | "ref"> & {
  value: string;
  onChange: (text: string) => void;
  defaultCountry?: string;
  hadFocus: RefObject<boolean>;
};

/** The control that takes the other's place takes the focus with it, so that typing goes on after the text. */
export const useHandedFocus = (hadFocus: RefObject<boolean>) => {
  const inputRef = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    const input = inputRef.current;
    if (hadFocus.current && input) {
      input.focus();
      input.setSelectionRange(input.value.length, input.value.length);
    }
    return () => {
      hadFocus.current = input === document.activeElement;
    };
  }, [hadFocus]);
  return inputRef;
};
