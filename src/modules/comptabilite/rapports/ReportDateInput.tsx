import { useState } from "react";
import { Input } from "@/ui/inputs/Input";

type ReportDateInputProps = { label: string; value: string; onChange: (date: string) => void };

/** While a date is typed it is empty, or in the year 0002: only a whole one is reported. */
export const ReportDateInput = ({ label, value, onChange }: ReportDateInputProps) => {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Input
      mode="label"
      type="date"
      label={label}
      max="9999-12-31"
      value={typed ?? value}
      onChange={({ target }) => {
        setTyped(target.value);
        if (target.value >= "1000") onChange(target.value);
      }}
      onBlur={() => setTyped(null)}
    />
  );
};
