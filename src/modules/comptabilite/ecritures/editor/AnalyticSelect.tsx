import { ChevronDown } from "lucide-react";
import { useId } from "react";
import { FieldFrame } from "@/ui/inputs/frame/FieldFrame";
import { fieldControlProps } from "@/ui/inputs/frame/fieldControl";
import { OptionPicker } from "@/ui/inputs/options/OptionPicker";
import { codeAndName } from "../../frame/codeAndName";
import type { AnalyticDimension, AnalyticValue } from "../../records/analytics";
import type { AnalyticAllocation } from "../../records/entry";

type AnalyticSelectProps = {
  dimension: AnalyticDimension;
  /** Those of every dimension. */
  values: readonly AnalyticValue[];
  allocations: readonly AnalyticAllocation[];
  onChange: (valueIds: number[]) => void;
};

/** A line’s values on one axis. Where the axis allows several, choosing one adds it or takes it away. */
export const AnalyticSelect = ({ dimension, values, allocations, onChange }: AnalyticSelectProps) => {
  const id = useId();
  const { name, required, allowMultipleValues } = dimension;
  const offered = values.filter(({ active, dimensionId }) => active && dimensionId === dimension.dimensionId);
  const chosen = allocations
    .flatMap(({ analyticValueId }) => offered.find((value) => value.analyticValueId === analyticValueId) ?? [])
    .slice(0, allowMultipleValues ? undefined : 1);
  const chosenIds = chosen.map(({ analyticValueId }) => analyticValueId);

  const choose = (text: string) => {
    const valueId = Number(text);
    if (!text) onChange([]);
    else if (!allowMultipleValues) onChange([valueId]);
    else
      onChange(chosenIds.includes(valueId) ? chosenIds.filter((other) => other !== valueId) : [...chosenIds, valueId]);
  };

  return (
    <FieldFrame controlId={id} mode="label" label={name} required={required} hasValue={chosen.length > 0}>
      <OptionPicker
        {...fieldControlProps({ id, isInvalid: false, required, className: "flex items-center gap-2 text-left" })}
        isMultiple={allowMultipleValues}
        onChoose={choose}
        options={() => [
          { value: "", label: "Aucune", isChosen: chosen.length === 0 },
          ...offered.map((value) => ({
            value: String(value.analyticValueId),
            label: codeAndName(value),
            isChosen: chosen.includes(value),
          })),
        ]}
      >
        <span className="min-w-0 flex-1 truncate">
          {chosen.map((value) => (chosen.length > 1 ? value.code : codeAndName(value))).join(", ") || "Aucune"}
        </span>
        <ChevronDown size={18} strokeWidth={1.75} className="shrink-0 text-muted" aria-hidden />
      </OptionPicker>
    </FieldFrame>
  );
};
