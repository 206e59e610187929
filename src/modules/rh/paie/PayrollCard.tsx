import type { ReactNode } from "react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate } from "@/ui/format";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import {
  type RhListedPayroll,
  type RhPayroll,
  type RhPayrollLine,
  rhPayrollLineKindLabels,
  rhPayrollStateWords,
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
  const {
    startsOn,
    endsOn,
    status,
    entryState,
    currency,
    netAmount,
    grossAmount,
    deductionsAmount,
    employerChargesAmount,
  } = payroll;
  const money = (amount: string) => formatAccountingAmount(amount, currency);
  return (
    <details className="card max-sm:p-3" onToggle={({ currentTarget }) => setOpen(currentTarget.open)}>
      <summary className="gap-4">
        <span className="flex grow flex-wrap items-center gap-x-3 gap-y-1">
          <strong className="font-semibold max-sm:basis-full">
            {formatDate(startsOn)} – {formatDate(endsOn)}
          </strong>
          <Separator />
          <StatusWord words={rhPayrollStateWords} value={entryState === "reversed" ? entryState : status} />
          <Separator />
          <span className="ml-auto whitespace-nowrap font-semibold tabular-nums">Net {money(netAmount)}</span>
        </span>
      </summary>
      {isOpen && (
        <div className="mt-3 flex flex-col gap-4">
          <div className="flex flex-wrap items-center justify-between gap-3">
            <p className="wrap-anywhere">
              Brut : {money(grossAmount)} · Retenues : {money(deductionsAmount)} · Charges employeur :{" "}
              {money(employerChargesAmount)}
            </p>
            {actions}
          </div>
          {entryState === "posted" && (
            <p className="text-muted text-sm">
              Une fois payée : débitez le 421, créditez la caisse, la banque ou la monnaie mobile.
            </p>
          )}
          {"lines" in payroll ? <PayrollElements payroll={payroll} /> : <ClosedPayrollElements id={payroll.id} />}
        </div>
      )}
    </details>
  );
};

/** Heard and copied only: to the eye, the summary's parts stand apart. */
const Separator = () => <span className="sr-only"> · </span>;

const ClosedPayrollElements = ({ id }: { id: number }) => (
  <QueryView query={useRhData(`payrolls/${id}`, () => rhApi.payroll(id))} loading="Chargement des éléments de paie">
    {(payroll) => <PayrollElements payroll={payroll} />}
  </QueryView>
);

const PayrollElements = ({ payroll: { nets, lines, currency } }: { payroll: RhPayroll }) => (
  <>
    <section className="border-line border-t pt-4">
      <h2 className="mb-3 font-semibold">Net à payer</h2>
      <DetailList
        details={nets.map(({ employeeName, netAmount }) => [employeeName, formatAccountingAmount(netAmount, currency)])}
      />
    </section>
    {/* Within the card it has no frame of its own, and reaches the card's edges. */}
    <div className="-mx-4 max-sm:-mx-3">
      <FtTable
        rows={lines}
        columns={columnsIn(currency)}
        getRowKey={(_, index) => index}
        className="rounded-none border-x-0 border-b-0 [&_tr]:rounded-none [&_tr]:border-x-0 [&_tr]:border-b-0"
      />
    </div>
  </>
);
