import type { ReactNode } from "react";
import { useState } from "react";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { type RhPayroll, type RhPayrollLine, rhPayrollLineKindLabels } from "../records/payroll";

const columns: FtTableColumn<RhPayrollLine>[] = [
  { key: "employee", header: "Employé", render: ({ employeeName }) => employeeName },
  { key: "label", header: "Élément", label: "", render: ({ label }) => label },
  { key: "kind", header: "Nature", label: "", render: ({ kind }) => rhPayrollLineKindLabels[kind] },
  { key: "amount", header: "Montant", isNumber: true, render: ({ amount }) => amount },
];

/** A payroll’s totals, and its elements once it is unfolded. */
export const PayrollCard = ({ payroll, actions }: { payroll: RhPayroll; actions: ReactNode }) => {
  const [isOpen, setOpen] = useState(false);
  const { startsOn, endsOn, status, currency, netAmount, grossAmount, deductionsAmount, employerChargesAmount } =
    payroll;
  return (
    <details onToggle={({ currentTarget }) => setOpen(currentTarget.open)}>
      <summary className="card wrap-anywhere justify-between font-semibold max-sm:p-3">
        {startsOn} – {endsOn} · {status === "closed" ? "Clôturée" : "Brouillon"} · Net {netAmount} {currency}
      </summary>
      {isOpen && (
        <div className="my-3 flex flex-col gap-3">
          <div className="flex flex-wrap items-center justify-between gap-3">
            <p className="wrap-anywhere">
              Brut : {grossAmount} · Retenues : {deductionsAmount} · Charges employeur : {employerChargesAmount}
            </p>
            {actions}
          </div>
          <FtTable rows={payroll.lines} columns={columns} getRowKey={(_, index) => index} />
        </div>
      )}
    </details>
  );
};
