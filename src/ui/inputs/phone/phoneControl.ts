import { type ComponentProps, type RefObject, useLayoutEffect, useRef } from "react";

/** What the plain and the international control of `PhoneInput` both take. */
export type PhoneControlProps = Omit<ComponentProps<"input">, "value" | "onChange" | "ref"> & {
  value: string;
  onChange: (text: string) => void;
  defaultCountry?: string;
  hadFocus: RefObject<boolean>;
};

/** When one control replaces the other it takes over the focus, with the caret at the end. */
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
