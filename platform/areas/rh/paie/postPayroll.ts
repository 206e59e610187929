import type { Own } from "@platform/core/own";
import { postOperation } from "../../comptabilite/books/postOperation";
import { formatDay } from "../formatDay";
import { type StoredPayroll, totalsOf } from "./payrolls";

/**
 * The wages and the employer’s charges are expenses; the staff are owed the net pay, and the social bodies the rest. Only
 * totals go into the books, which more people read than the payroll.
 */
export const postPayroll = (own: Own, payroll: StoredPayroll) => {
  const { id, startsOn, endsOn } = payroll;
  const { gross, deductions, employerCharges, net } = totalsOf(payroll);
  postOperation(own, {
    integration: "rhToAccounting",
    source: { sourceModule: "rh", sourceEntityType: "payroll", sourceEntityId: id },
    journal: "general",
    date: endsOn,
    reference: `PAIE-${id}`,
    description: `Paie du ${formatDay(startsOn)} au ${formatDay(endsOn)}`,
    lines: [
      { account: "wages", debit: gross.toNumber(), label: "Rémunérations brutes" },
      { account: "socialCharges", debit: employerCharges.toNumber(), label: "Charges employeur" },
      { account: "wagesPayable", credit: net.toNumber(), label: "Net à payer" },
      { account: "socialSecurity", credit: deductions.plus(employerCharges).toNumber(), label: "Retenues et charges" },
    ],
  });
};
