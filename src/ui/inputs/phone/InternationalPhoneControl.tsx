import { ChevronDown } from "lucide-react";
import type { ChangeEvent } from "react";
import { usePhoneInput } from "react-international-phone";
import { OptionPicker } from "../options/OptionPicker";
import { countries } from "./countries";
import { type PhoneControlProps, useHandedFocus } from "./phoneControl";
import { toPlusPrefix } from "./phonePrefix";

const InternationalPhoneControl = ({
  value,
  onChange,
  defaultCountry,
  hadFocus,
  disabled,
  ...rest
}: PhoneControlProps) => {
  const inputRef = useHandedFocus(hadFocus);
  const { inputValue, country, setCountry, handlePhoneValueChange } = usePhoneInput({
    value: toPlusPrefix(value),
    defaultCountry,
    disableDialCodePrefill: true,
    // A mask that cut a longer number would silently lose digits.
    allowMaskOverflow: true,
    inputRef,
    // A number that is only spaced otherwise hasn't changed.
    onChange: ({ phone }) => digitsOf(phone) !== digitsOf(toPlusPrefix(value)) && onChange(phone),
  });
  /** The digits after the country's code stay, behind the new one. */
  const chooseCountry = (iso2: string) => {
    const national = digitsOf(inputValue).slice(country.dialCode.length);
    setCountry(iso2);
    const chosen = countries.find((candidate) => candidate.iso2 === iso2);
    if (chosen && national) onChange(`+${chosen.dialCode}${national}`);
    // Not at once: a Tab that has chosen it goes on by itself.
    const picker = document.activeElement;
    requestAnimationFrame(() => document.activeElement === picker && inputRef.current?.focus());
  };
  const shown = countries.find(({ iso2 }) => iso2 === country.iso2);
  return (
    <>
      <OptionPicker
        aria-label={`Pays : ${shown?.name}`}
        disabled={disabled}
        className="flex shrink-0 items-center gap-1 self-stretch rounded-control pl-3"
        options={() => listCountries(country.iso2)}
        onChoose={chooseCountry}
      >
        <span aria-hidden>{shown?.flag}</span>
        <ChevronDown size={18} strokeWidth={1.75} className="text-muted" aria-hidden />
      </OptionPicker>
      <input
        ref={inputRef}
        type="tel"
        value={inputValue}
        onChange={(event) => (isWholeNumber(event) ? onChange(event.target.value) : handlePhoneValueChange(event))}
        disabled={disabled}
        {...rest}
      />
    </>
  );
};

/**
 * Whether a number was written in place of the one that stood there, which the hook would take for more of its digits:
 * a national one, pasted or typed over it, or a copied one that a phone's keyboard writes at once.
 */
const isWholeNumber = ({ nativeEvent, target }: ChangeEvent<HTMLInputElement>) =>
  nativeEvent instanceof InputEvent &&
  nativeEvent.inputType.startsWith("insert") &&
  (!target.value.includes("+") || (nativeEvent.inputType === "insertText" && (nativeEvent.data?.length ?? 0) > 1));

const digitsOf = (phone: string) => phone.replace(/\D/g, "");

const listCountries = (chosen: string) =>
  countries.map(({ iso2, name, flag, dialCode }) => ({
    value: iso2,
    media: <span aria-hidden>{flag}</span>,
    label: name,
    detail: `+${dialCode}`,
    isChosen: iso2 === chosen,
  }));

export default InternationalPhoneControl;
