import { ChevronDown } from "lucide-react";
import { useId } from "react";
import { parseId } from "@/core/records/parseId";
import { formatNumber } from "@/ui/format";
import { FieldFrame } from "@/ui/inputs/frame/FieldFrame";
import { fieldControlProps } from "@/ui/inputs/frame/fieldControl";
import type { FiscalTax } from "../references/records/fiscal";

type Tax = Pick<FiscalTax, "taxId" | "code" | "name" | "rate">;

type TaxSelectProps = {
  taxes: readonly Tax[];
  value: number | null;
  disabled?: boolean;
  required?: boolean;
  onChange: (taxId: number | null) => void;
};

const formatRate = ({ rate }: Tax) => `${formatNumber(Number(rate))} %`;
const describeTax = (tax: Tax) => `${tax.code} — ${tax.name} (${formatRate(tax)})`;

/**
 * The tax of a document's line. A native select, of which a long document can hold hundreds. It is transparent over the
 * short form, since its own text would be the whole name, for which a line has no room.
 */
export const TaxSelect = ({ taxes, value, disabled, required, onChange }: TaxSelectProps) => {
  const id = useId();
  const selected = taxes.find(({ taxId }) => taxId === value);
  const isMissing = Boolean(required) && !disabled && value === null;
  return (
    <FieldFrame controlId={id} mode="label" status={isMissing ? "invalid" : undefined} hasValue={value !== null}>
      <span aria-hidden className="min-w-0 flex-1 truncate pr-9 pl-3 has-[+:disabled]:text-muted">
        {selected ? `${selected.code} (${formatRate(selected)})` : "Aucune"}
      </span>
      <select
        {...fieldControlProps({
          id,
          isInvalid: isMissing,
          className: "absolute inset-0 opacity-0 *:bg-raised",
        })}
        aria-label="Taxe"
        title={selected && describeTax(selected)}
        value={value ?? ""}
        disabled={disabled}
        required={required}
        onChange={({ target }) => onChange(parseId(target.value))}
      >
        <option value="">Aucune</option>
        {taxes.map((tax) => (
          <option key={tax.taxId} value={tax.taxId}>
            {describeTax(tax)}
          </option>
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
