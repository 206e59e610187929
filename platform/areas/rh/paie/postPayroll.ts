import type { Own } from "@platform/core/own";
import type { RhPayrollLineInput } from "@/modules/rh/records/payroll";
import { postOperation } from "../../comptabilite/books/postOperation";
import { formatDay } from "../formatDay";
import { type StoredPayroll, totalsOf } from "./payrolls";

/** A part of the wages that was paid before: it was debited to what the staff are owed, and goes back there. */
const isAdvance = ({ kind, label }: RhPayrollLineInput) =>
  kind === "deduction" && /\b(avance|acompte)s?\b|déjà (versé|payé)/i.test(label);

/**
 * The wages and the employer’s charges are expenses; the staff are owed the net pay, and the social bodies the rest. Only
 * totals go into the books, which more people read than the payroll.
 */
export const postPayroll = (own: Own, payroll: StoredPayroll) => {
  const { id, startsOn, endsOn, lines } = payroll;
  const { gross, deductions, employerCharges, net } = totalsOf(payroll);
  const advances = totalsOf({ lines: lines.filter(isAdvance) }).deductions;
  const owedToSocialBodies = deductions.minus(advances).plus(employerCharges);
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
      { account: "wagesPayable", credit: advances.toNumber(), label: "Avances et acomptes" },
      { account: "socialSecurity", credit: owedToSocialBodies.toNumber(), label: "Retenues et charges" },
    ],
  });
};
