import type { ChangeEvent } from "react";
import { Input } from "@/ui/inputs/Input";

type CurrencyCodeInputProps = { label?: string; value: string; disabled?: boolean; onChange: (code: string) => void };

/** A code of 3 to 8 capitals. The browser's own validation keeps the enclosing form from submitting any other. */
export const CurrencyCodeInput = ({ onChange, ...field }: CurrencyCodeInputProps) => {
  const capitalize = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const { selectionStart, selectionEnd } = target;
    // In place: if React replaced the text, the cursor would jump to its end.
    target.value = target.value.toUpperCase();
    target.setSelectionRange(selectionStart, selectionEnd);
    onChange(target.value);
  };

  return (
    <Input
      {...field}
      mode="label"
      aria-label={field.label ? undefined : "Devise"}
      minLength={3}
      maxLength={8}
      pattern="[A-Z]{3,8}"
      title="De 3 à 8 lettres, par exemple MGA"
      autoCapitalize="characters"
      autoComplete="off"
      spellCheck={false}
      onChange={capitalize}
    />
  );
};
