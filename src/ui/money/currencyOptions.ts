import { data as iso4217 } from "currency-codes";
import type { SelectOption } from "@/ui/inputs/fieldTypes";

/** The currencies that a workspace can count in, by code. */
export const currencyOptions: SelectOption[] = iso4217
  .map(({ code, currency }) => ({ value: code, label: `${code} - ${currency}` }))
  .sort((one, other) => one.value.localeCompare(other.value, "en"));
