import { collection } from "@platform/core/store";
import type { FiscalTax } from "@/business/references/records/fiscal";
import type { TaxInput } from "@/modules/comptabilite/records/tax";

/** `rate` is a percentage. The accounting adds its own fields. */
export type StoredTax = FiscalTax & Partial<TaxInput> & { espaceId: number; rate: number };
export const taxes = collection<StoredTax>()("taxes", "taxId");
