import type { ChangeEvent } from "react";
import { useTypedText } from "@/ui/inputs/frame/useTypedText";
import { Input } from "@/ui/inputs/Input";

type CurrencyCodeInputProps = { label?: string; value: string; disabled?: boolean; onChange: (code: string) => void };

const wholeCode = /^[A-Z]{3,8}$/;

/** In place: if React replaced the text, the cursor would jump to its end. */
const capitalize = ({ target }: ChangeEvent<HTMLInputElement>) => {
  const { selectionStart, selectionEnd } = target;
  target.value = target.value.toUpperCase();
  target.setSelectionRange(selectionStart, selectionEnd);
};

/** A code of 3 to 8 capitals. Until it is whole, the value stays what it was: amounts are written in it. */
export const CurrencyCodeInput = ({ value, onChange, ...field }: CurrencyCodeInputProps) => {
  const typed = useTypedText({
    value,
    onChange,
    write: (code) => code,
    read: (input) => (wholeCode.test(input.value) ? input.value : "unclear"),
    explain: () => "Écrivez de 3 à 8 lettres, par exemple MGA.",
    disabled: field.disabled,
  });
  return (
    <Input
      {...field}
      {...typed.input}
      mode="label"
      aria-label={field.label ? undefined : "Devise"}
      minLength={3}
      maxLength={8}
      pattern="[A-Z]{3,8}"
      title="De 3 à 8 lettres, par exemple MGA"
      autoCapitalize="characters"
      autoComplete="off"
      spellCheck={false}
      error={typed.error}
      onChange={(event) => {
        capitalize(event);
        typed.input.onChange(event);
      }}
    />
  );
};
