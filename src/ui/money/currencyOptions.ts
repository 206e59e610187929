import { data as iso4217 } from "currency-codes";
import type { SelectOption } from "@/ui/inputs/fieldTypes";

const names = new Intl.DisplayNames("fr", { type: "currency" });

/** Most workspaces count in one of these: they stand first, the last of them on top. */
const usual = ["USD", "EUR", "MGA"];

/** The currencies that a workspace can count in, by code. */
export const currencyOptions: SelectOption[] = iso4217
  .map(({ code, currency }) => {
    const name = names.of(code);
    // Without a name of its own, the browser gives the code back.
    return { value: code, label: `${code} - ${name === code ? currency : name}` };
  })
  .sort(
    (one, other) => usual.indexOf(other.value) - usual.indexOf(one.value) || one.value.localeCompare(other.value, "en"),
  );
