import type { ReactNode } from "react";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { isInternationalPhone, toPlusPrefix } from "@/ui/inputs/phone/phonePrefix";

type CvPhoneInputProps = {
  label: string;
  name?: string;
  labelAction?: ReactNode;
  value: string;
  onChange: (phone: string) => void;
};

export const CvPhoneInput = ({ onChange, ...input }: CvPhoneInputProps) => {
  // When it opens, the field reports an international number without its spaces. The CV prints them: that is no edit.
  const compactValue = isInternationalPhone(input.value) && toPlusPrefix(input.value).replace(/[^+\d]/g, "");
  return (
    <PhoneInput
      {...input}
      mode="label"
      defaultCountry="mg"
      placeholder={input.label}
      onChange={({ target }) => target.value !== compactValue && onChange(target.value)}
    />
  );
};
