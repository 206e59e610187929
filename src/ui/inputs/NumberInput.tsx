import { type ComponentProps, useState } from "react";
import { Input } from "./Input";

export const readDecimal = (text: string) => (text.trim() && Number.isFinite(Number(text)) ? Number(text) : null);

export const readWhole = (text: string) => {
  const number = readDecimal(text);
  return number !== null && Number.isSafeInteger(number) && number >= 0 ? number : null;
};

type NumberInputProps<Value> = Omit<ComponentProps<typeof Input>, "value" | "onChange"> & {
  value: Value;
  read: (text: string) => Value;
  onChange: (value: Value) => void;
};

/** Shows the text as it is typed ("1.0" on the way to 1.05), and the number that it holds once it is left. */
export const NumberInput = <Value extends number | null>({
  value,
  read,
  onChange,
  ...input
}: NumberInputProps<Value>) => {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Input
      mode="label"
      type="number"
      min={0}
      step={1}
      {...input}
      value={typed ?? value}
      onChange={({ target }) => {
        setTyped(target.value);
        onChange(read(target.value));
      }}
      onBlur={() => setTyped(null)}
    />
  );
};
