import { collection } from "@platform/core/store";
import type { FiscalTax } from "@/business/references/records/fiscal";
import type { TaxInput } from "@/modules/comptabilite/records/tax";

/** `rate` is a percentage. At most one active tax of a workspace is the default for sales. The accounting adds its own fields. */
export type StoredTax = FiscalTax & Partial<TaxInput> & { espaceId: number; rate: number; isSalesDefault: boolean };
export const taxes = collection<StoredTax>()("taxes", "taxId");
