import type { Own } from "@platform/core/own";
import type { AccountingTax } from "@/modules/comptabilite/records/tax";
import type { StoredTax } from "../../business/fiscal/taxRecords";
import { accounts } from "./collections";
import type { AccountRole } from "./defaultChart";

/** A tax that was made for the sales alone has none of the accounting fields. One without accounts uses the chart’s. */
export const toAccountingTax = (own: Own, { espaceId, ...tax }: StoredTax): AccountingTax => {
  const accountOf = (role: AccountRole) => own(accounts).find({ role })?.accountId ?? null;
  return {
    calculationMethod: "percentage",
    roundingMethod: "line",
    effectiveFrom: "2000-01-01",
    effectiveTo: null,
    metadata: {},
    ...tax,
    collectedAccountId: tax.collectedAccountId ?? accountOf("collectedTax"),
    deductibleAccountId: tax.deductibleAccountId ?? accountOf("deductibleTax"),
    payableAccountId: tax.payableAccountId ?? accountOf(tax.taxType === "withholding" ? "withheldTax" : "payableTax"),
  };
};
