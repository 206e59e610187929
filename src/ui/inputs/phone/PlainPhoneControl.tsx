import { type PhoneControlProps, useHandedFocus } from "./phoneControl";

export const PlainPhoneControl = ({ value, onChange, hadFocus, defaultCountry: _, ...rest }: PhoneControlProps) => (
  <input
    ref={useHandedFocus(hadFocus)}
    type="tel"
    value={value}
    onChange={(event) => onChange(event.target.value)}
    {...rest}
  />
);
