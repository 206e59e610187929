/*
 * Builds four monthly payrolls for the demo grocery from its contracts, and takes the past ones
 * through closing and posting as the route does. The contracts must be in the store beforehand, or
 * the payrolls would have no lines.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { RhPayrollLineInput } from "@/modules/rh/records/payroll";
import { monthsFrom } from "../../comptabilite/books/periods";
import { contracts } from "../suivi/contracts";
import { addPayroll, closePayroll } from "./payrolls";
import { postPayroll } from "./postPayroll";

/** Three closed months, which are in the books, and the draft of this one. */
export const payrollsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // Oldest month first; 0 is the current month.
  for (const offset of [-3, -2, -1, 0]) {
    const { startDate: startsOn, endDate: endsOn } = monthsFrom(now(), offset, 1);
    // Takes the contracts that had begun by the first of the month and have no end date, so
    // whoever has left is not paid.
    const current = own(contracts).where((contract) => contract.startsOn <= startsOn && !contract.endsOn);
    const lines = current.flatMap(({ employeeId, remuneration }): RhPayrollLineInput[] => {
      // For a pay of 900,000, 2 % gives “18000” and 18 % gives “162000”.
      const percentOfPay = (percent: number) => String((Number(remuneration) * percent) / 100);
      return [
        { employeeId, label: "Salaire de base", kind: "earning", amount: remuneration },
        { employeeId, label: "Cotisations sociales, 2 %", kind: "deduction", amount: percentOfPay(2) },
        { employeeId, label: "Cotisations patronales, 18 %", kind: "employerCharge", amount: percentOfPay(18) },
      ];
    });
    const payroll = addPayroll(own, { startsOn, endsOn, lines });
    // The current month has offset 0 and stays a draft, which can still be edited.
    if (offset < 0) postPayroll(own, closePayroll(own, payroll));
  }
};
