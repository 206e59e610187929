import { type ComponentProps, lazy, type ReactNode, Suspense, useDeferredValue, useId, useRef } from "react";
import type { FieldMode, FieldStatus } from "./fieldTypes";
import { FieldFrame } from "./frame/FieldFrame";
import { fieldControlProps } from "./frame/fieldControl";
import { PlainPhoneControl } from "./phone/PlainPhoneControl";
import { isInternationalPhone, toPlusPrefix } from "./phone/phonePrefix";

type PhoneValue = { name: string | undefined; value: string };

type PhoneInputProps = Pick<
  ComponentProps<"input">,
  "id" | "name" | "placeholder" | "required" | "disabled" | "autoComplete" | "inputMode" | "className"
> & {
  value?: string | null;
  /** Shaped like the event of a native field, so that forms read `target.value` as they do elsewhere. */
  onChange: (change: { target: PhoneValue; currentTarget: PhoneValue }) => void;
  /** Two letters in lower case, such as "mg". */
  defaultCountry?: string;
  label?: string;
  labelAction?: ReactNode;
  error?: string;
  status?: FieldStatus;
  mode?: FieldMode;
};

/** Without its country table the field still takes the number as it is typed. */
const InternationalPhoneControl = lazy(() =>
  import("./phone/InternationalPhoneControl").catch(() => ({ default: PlainPhoneControl })),
);

export const PhoneInput = ({
  id,
  name,
  value,
  onChange,
  label,
  labelAction,
  error,
  status,
  mode = "floating",
  required,
  inputMode = "tel",
  className,
  ...rest
}: PhoneInputProps) => {
  const generatedId = useId();
  const inputId = id ?? generatedId;
  const text = value ?? "";
  const hadFocus = useRef(false);

  // Deferred: while the country table loads, the plain control stays and typing goes on.
  const isInternational = isInternationalPhone(text);
  const isTableReady = useDeferredValue(isInternational, false);
  const PhoneControl = isInternational && isTableReady ? InternationalPhoneControl : PlainPhoneControl;

  const wasTyped = useRef(false);
  const report = (next: string) => {
    wasTyped.current = true;
    const target = { name, value: next };
    onChange({ target, currentTarget: target });
  };
  /** A pasted number keeps its spaces until then. One that was stored with some stays as it is. */
  const end = () => {
    if (wasTyped.current && isInternational && /\s/.test(text)) report(toPlusPrefix(text).replace(/\s/g, ""));
    wasTyped.current = false;
  };

  return (
    <FieldFrame
      controlId={inputId}
      {...{ label, labelAction, mode, status, error, required }}
      hasValue={text.trim() !== ""}
    >
      <Suspense>
        <PhoneControl
          value={text}
          onChange={report}
          hadFocus={hadFocus}
          required={required}
          inputMode={inputMode}
          name={name}
          onBlur={end}
          onKeyDown={({ key }) => key === "Enter" && end()}
          {...fieldControlProps({ id: inputId, isInvalid: Boolean(error), error, required, className })}
          {...rest}
        />
      </Suspense>
    </FieldFrame>
  );
};
