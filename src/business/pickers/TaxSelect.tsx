import { ChevronDown } from "lucide-react";
import { useId } from "react";
import { parseId } from "@/core/records/parseId";
import { formatNumber } from "@/ui/format";
import { FieldFrame } from "@/ui/inputs/frame/FieldFrame";
import { fieldControlProps } from "@/ui/inputs/frame/fieldControl";
import type { FiscalTax } from "../references/records/fiscal";

type TaxSelectProps = {
  taxes: readonly Pick<FiscalTax, "taxId" | "code" | "name" | "rate">[];
  value: number | null;
  disabled?: boolean;
  required?: boolean;
  onChange: (taxId: number | null) => void;
};

/** The tax of a document's line. A native select, of which a long document can hold hundreds. */
export const TaxSelect = ({ taxes, value, disabled, required, onChange }: TaxSelectProps) => {
  const id = useId();
  return (
    <FieldFrame controlId={id} mode="label" hasValue={value !== null}>
      <select
        {...fieldControlProps({
          id,
          isInvalid: false,
          className: "w-full appearance-none whitespace-normal wrap-anywhere py-2 pr-9 *:bg-raised",
        })}
        aria-label="Taxe"
        value={value ?? ""}
        disabled={disabled}
        required={required}
        onChange={({ target }) => onChange(parseId(target.value))}
      >
        <option value="">Aucune</option>
        {taxes.map(({ taxId, code, name, rate }) => (
          <option key={taxId} value={taxId}>{`${code} — ${name} (${formatNumber(Number(rate))} %)`}</option>
        ))}
      </select>
      <ChevronDown
        size={18}
        strokeWidth={1.75}
        className="pointer-events-none absolute right-3 text-muted"
        aria-hidden
      />
    </FieldFrame>
  );
};
