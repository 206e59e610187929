import { formatDate } from "@/ui/format";
import type { CrmCustomFieldDefinition, CrmCustomFieldValues } from "../../records/customField";

type StoredValue = CrmCustomFieldValues[string] | undefined;

/** What a field’s control holds. A check box that was never set holds the empty text, like any blank field. */
export type FieldEntry = string | boolean;

/** With every decimal that was typed. */
const exactNumber = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 20 });

export const describeValue = ({ kind }: Pick<CrmCustomFieldDefinition, "kind">, value: StoredValue) => {
  if (typeof value === "boolean") return value ? "Oui" : "Non";
  if (typeof value === "number") return exactNumber.format(value);
  if (kind === "date" && value) return formatDate(value);
  return value ?? "Non renseigné";
};

export const toEntries = (definitions: CrmCustomFieldDefinition[], stored: CrmCustomFieldValues) =>
  Object.fromEntries(definitions.map(({ key }) => [key, toEntry(stored[key])]));

const toEntry = (value: StoredValue): FieldEntry => (typeof value === "boolean" ? value : String(value ?? ""));

/** The values to save. Those whose field has no definition any more are kept. */
export const withEntries = (
  definitions: CrmCustomFieldDefinition[],
  stored: CrmCustomFieldValues,
  entries: Record<string, FieldEntry | undefined>,
) => {
  const values = { ...stored };
  for (const { key, kind } of definitions) {
    const entry = entries[key];
    if (typeof entry === "boolean") values[key] = entry;
    else if (entry?.trim()) values[key] = kind === "number" ? Number(entry) : entry;
    else if (entry !== undefined) values[key] = null;
  }
  return values;
};
