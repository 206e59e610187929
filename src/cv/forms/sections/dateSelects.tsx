import { frenchMonthNames } from "@/documents/model/cvDates";
import { capitalizeWords } from "@/documents/model/cvText";
import { Select } from "@/ui/inputs/Select";
import { textOf } from "../cvStepData";
import type { ListItem } from "./listItems";
import { PlainSelect } from "./PlainSelect";

export type DateSelectProps = {
  item: ListItem;
  /** The date is stored in three keys: this, followed by `Jour`, `Mois` and `Annee`. */
  prefix: "debut" | "fin" | "date";
  disabled?: boolean;
  onChange: (change: ListItem) => void;
};

const optionOf = (value: string) => ({ value, label: value });
const twoDigitOptions = (length: number) =>
  Array.from({ length }, (_, index) => optionOf(String(index + 1).padStart(2, "0")));

const lastYear = new Date().getFullYear() + 5;
const yearOptions = (length: number) => Array.from({ length }, (_, index) => optionOf(String(lastYear - index)));

const namedMonths = twoDigitOptions(12).map(({ value }, index) => ({
  value,
  label: capitalizeWords(frenchMonthNames[index]),
}));

const namedParts = [
  { part: "Jour", label: "Jour", options: twoDigitOptions(31) },
  { part: "Mois", label: "Mois", options: namedMonths },
  { part: "Annee", label: "Année", options: yearOptions(90) },
];

const plainParts = [
  { part: "Jour", label: "jour", options: twoDigitOptions(31) },
  { part: "Mois", label: "mois", options: twoDigitOptions(12) },
  { part: "Annee", label: "année", options: yearOptions(lastYear - 1950 + 1) },
];

const bindParts = (parts: typeof namedParts, { item, prefix, disabled, onChange }: DateSelectProps) =>
  parts.map(({ part, label, options }) => {
    const value = textOf(item[prefix + part]);
    // An imported value that the list lacks is printed, so it is shown too.
    const isListed = value === "" || options.some((option) => option.value === value);
    return {
      label,
      value,
      disabled,
      options: isListed ? options : [optionOf(value), ...options],
      onChange: (next: string) => onChange({ [prefix + part]: next }),
    };
  });

export const CvDateSelect = (props: DateSelectProps) => (
  <div className="grid grid-cols-[5fr_8fr_6fr] gap-1.5 [&_.field-value]:gap-0 [&_.field-value]:pr-1 [&_.field-value]:pl-2">
    {bindParts(namedParts, props).map((select) => (
      <Select key={select.label} {...select} mode="label" placeholder={select.label} />
    ))}
  </div>
);

export const CvPlainDateSelect = (props: DateSelectProps) => (
  <div className="grid grid-cols-3 gap-1.5">
    {bindParts(plainParts, props).map(({ options, ...select }) => (
      <PlainSelect
        key={select.label}
        {...select}
        isLabelHidden
        options={[{ value: "", label: select.label }, ...options]}
      />
    ))}
  </div>
);
