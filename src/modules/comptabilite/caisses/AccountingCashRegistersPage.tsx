/*
 * Compares, for each cash register, the balance in the books with the cash that was counted. One
 * query fills the table, and the same rows, filtered by differenceOf, feed the notes beneath it.
 * These notes name each gap and tell the user how to book it. Nothing is written from here: the
 * links lead to the ledger and to a new entry.
 */
import { Wallet } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { subtractAmounts } from "@/core/values/amounts";
import { QueryView } from "@/ui/data/QueryView";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useCashRegisters } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { statusColumn } from "../frame/statusColumn";
import type { AccountingCashRegister } from "../records/cashRegister";
import { periodStatusWords } from "../records/period";

/**
 * Each amount is formatted in the register's own currency, not in that of the workspace, so rows
 * in different currencies can stand side by side.
 */
const columns: FtTableColumn<AccountingCashRegister>[] = [
  { key: "name", header: "Caisse", render: ({ name }) => name },
  {
    key: "site",
    header: "Site",
    label: "",
    isWide: true,
    // Without a site name the cell is a dash, even if there is an address. Otherwise a missing
    // address is dropped along with its separator: "Boutique" and null give "Boutique".
    render: ({ lieuNom, lieuAdresse }) => (lieuNom === null ? "—" : [lieuNom, lieuAdresse].filter(Boolean).join(" · ")),
  },
  {
    key: "opening",
    header: "Ouverture",
    isNumber: true,
    render: ({ openingBalance, currency }) => formatAccountingAmount(openingBalance, currency),
  },
  {
    key: "theoretical",
    header: "Théorique",
    isNumber: true,
    isKeyFigure: true,
    render: ({ theoreticalBalance, currency }) => formatAccountingAmount(theoreticalBalance, currency),
  },
  {
    key: "closing",
    header: "Clôture réelle",
    isNumber: true,
    // null means that the cash hasn't been counted yet. The test is against null and not for a
    // falsy value, so a register counted at 0 shows that amount instead of "Caisse ouverte".
    render: ({ actualClosingBalance, currency }) =>
      actualClosingBalance === null ? "Caisse ouverte" : formatAccountingAmount(actualClosingBalance, currency),
  },
  statusColumn(periodStatusWords),
];

/**
 * The refresh button and the frame's loading state both follow this one query. An open register
 * has a difference of 0, so the filter leaves it out of the notes, as it does one whose count
 * matches the books.
 */
const AccountingCashRegistersPage = () => {
  const registers = useCashRegisters();
  return (
    <AccountingWorkspace
      title="Caisses"
      description="Comparez les soldes enregistrés avec les montants présents en caisse."
      actions={<RefreshButton queries={[registers]} />}
      loading={registers.isRefetching}
    >
      <QueryView
        query={registers}
        loading="Chargement de la comptabilité"
        empty={
          <EmptyState
            icon={Wallet}
            titre="Aucune caisse"
            text="Comptez vos espèces, puis comparez-les au solde du compte 531, dans le grand livre."
            action={
              <WorkspaceLink href="/espace/comptabilite/reports?report=general_ledger" className="btn-blanc">
                Ouvrir le grand livre
              </WorkspaceLink>
            }
          />
        }
      >
        {(rows) => (
          <>
            <FtTable rows={rows} columns={columns} getRowKey={({ cashRegisterId }) => cashRegisterId} />
            <Differences registers={rows.filter((register) => differenceOf(register) !== 0)} />
          </>
        )}
      </QueryView>
    </AccountingWorkspace>
  );
};

/** Between what was counted and the books, until it is booked. */
const differenceOf = ({ actualClosingBalance, theoreticalBalance }: AccountingCashRegister) =>
  actualClosingBalance === null ? 0 : subtractAmounts(actualClosingBalance, theoreticalBalance);

/**
 * Expects only registers that have a difference; with none it renders nothing, instructions
 * included. The sign tells which account applies: 95 counted against 100 in the books gives -5,
 * missing cash for the 658, while 103 gives 3, a surplus for the 758. Each line keeps its
 * register's currency, and the amounts are never added up.
 */
const Differences = ({ registers }: { registers: AccountingCashRegister[] }) =>
  registers.length > 0 && (
    <div>
      {registers.map((register) => (
        <p key={register.cashRegisterId}>
          {register.name} : écart de {formatAccountingAmount(differenceOf(register), register.currency)} au comptage du{" "}
          {formatDate(register.closingDate)}.
        </p>
      ))}
      <p>
        Passez l’écart en écriture, à la date du comptage : le compte de la caisse, et le 658 s’il en manque ou le 758
        s’il y en a trop.{" "}
        <WorkspaceLink href="/espace/comptabilite/entries/new" className="font-semibold text-accent underline">
          Nouvelle écriture
        </WorkspaceLink>
      </p>
    </div>
  );

export default AccountingCashRegistersPage;
