import type { AccountingTax } from "@/modules/comptabilite/records/tax";
import type { StoredTax } from "../../business/fiscal/taxRecords";

/** A tax that was made for the sales alone has none of the accounting fields. */
export const toAccountingTax = ({ espaceId, ...tax }: StoredTax): AccountingTax => ({
  calculationMethod: "percentage",
  roundingMethod: "line",
  collectedAccountId: null,
  deductibleAccountId: null,
  payableAccountId: null,
  effectiveFrom: "2000-01-01",
  effectiveTo: null,
  metadata: {},
  ...tax,
});
