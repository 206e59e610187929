import { collection } from "@platform/core/store";
import type { FiscalTax } from "@/business/references/records/fiscal";

/** `rate` is a percentage. At most one active tax of a workspace is the default for sales. */
export type StoredTax = FiscalTax & { espaceId: number; rate: number; isSalesDefault: boolean };
export const taxes = collection<StoredTax>()("taxes", "taxId");
