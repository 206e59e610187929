import type { ReactNode } from "react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { formatDate } from "@/ui/format";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import {
  type RhListedPayroll,
  type RhPayroll,
  type RhPayrollLine,
  rhPayrollLineKindLabels,
  rhPayrollStatusLabels,
  signedPayrollAmount,
} from "../records/payroll";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";

const columnsIn = (currency: string): FtTableColumn<RhPayrollLine>[] => [
  { key: "employee", header: "Employé", render: ({ employeeName }) => breakable(employeeName) },
  { key: "label", header: "Élément", label: "", render: ({ label }) => breakable(label) },
  { key: "kind", header: "Nature", label: "", render: ({ kind }) => rhPayrollLineKindLabels[kind] },
  {
    key: "amount",
    header: "Montant",
    isNumber: true,
    render: (line) => formatAccountingAmount(signedPayrollAmount(line), currency),
  },
];

/** A payroll’s totals, and its elements once it is unfolded. */
export const PayrollCard = ({ payroll, actions }: { payroll: RhListedPayroll; actions: ReactNode }) => {
  const [isOpen, setOpen] = useState(false);
  const { startsOn, endsOn, status, currency, netAmount, grossAmount, deductionsAmount, employerChargesAmount } =
    payroll;
  const money = (amount: string) => formatAccountingAmount(amount, currency);
  return (
    <details onToggle={({ currentTarget }) => setOpen(currentTarget.open)}>
      <summary className="card wrap-anywhere justify-between font-semibold max-sm:p-3">
        {formatDate(startsOn)} – {formatDate(endsOn)} · {wordOf(rhPayrollStatusLabels, status)} · Net {money(netAmount)}
      </summary>
      {isOpen && (
        <div className="my-3 flex flex-col gap-3">
          <div className="flex flex-wrap items-center justify-between gap-3">
            <p className="wrap-anywhere">
              Brut : {money(grossAmount)} · Retenues : {money(deductionsAmount)} · Charges employeur :{" "}
              {money(employerChargesAmount)}
            </p>
            {actions}
          </div>
          {"lines" in payroll ? <PayrollElements payroll={payroll} /> : <ClosedPayrollElements id={payroll.id} />}
        </div>
      )}
    </details>
  );
};

const ClosedPayrollElements = ({ id }: { id: number }) => (
  <QueryView query={useRhData(`payrolls/${id}`, () => rhApi.payroll(id))} loading="Chargement des éléments de paie">
    {(payroll) => <PayrollElements payroll={payroll} />}
  </QueryView>
);

const PayrollElements = ({ payroll: { nets, lines, currency } }: { payroll: RhPayroll }) => (
  <>
    <section className="card">
      <h2 className="mb-3 font-semibold">Net à payer</h2>
      <DetailList
        details={nets.map(({ employeeName, netAmount }) => [employeeName, formatAccountingAmount(netAmount, currency)])}
      />
    </section>
    <FtTable rows={lines} columns={columnsIn(currency)} getRowKey={(_, index) => index} />
  </>
);
