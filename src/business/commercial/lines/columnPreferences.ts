import { readPreference, writePreference } from "@/core/shell/preferences";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { CommercialModule } from "../records/workflow";

/** True for the columns that are shown. */
export type ColumnPreferences = Record<"quantity" | "unitPrice" | "discountRate" | "taxId" | "total", boolean>;

export const columnPreferencesKey = (module: CommercialModule) => `brevantil.${module}.invoice.columns`;

export const readColumnPreferences = (module: CommercialModule): ColumnPreferences => {
  const stored = parseObject(readPreference(columnPreferencesKey(module)));
  return {
    quantity: stored.quantity !== false,
    unitPrice: stored.unitPrice !== false,
    discountRate: stored.discountRate !== false,
    taxId: stored.taxId !== false,
    total: stored.total !== false,
  };
};

export const writeColumnPreferences = (module: CommercialModule, columns: ColumnPreferences) =>
  writePreference(columnPreferencesKey(module), JSON.stringify(columns));

const parseObject = (text: string | null) => {
  try {
    const value: unknown = JSON.parse(text ?? "");
    return isPlainObject(value) ? value : {};
  } catch {
    return {};
  }
};
