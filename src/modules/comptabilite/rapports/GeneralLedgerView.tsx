/*
 * Renders the general ledger as a list of accounts that fold and unfold, each with its closing
 * balance in the heading and its lines beneath. The parent says which accounts start unfolded, and
 * a click on a heading then overrules it for that account. The first account sought is also
 * scrolled to and focused. Clicking a line opens its accounting entry.
 */
import { ChevronRight } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatDate } from "@/ui/format";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { codeAndName } from "../frame/codeAndName";
import { formatFigure } from "../frame/formatFigure";
import type { GeneralLedger, LedgerAccount, LedgerLine } from "../records/report";
import { figureOrDash, formatBalance, MovementTotals, NoMovement } from "./reportParts";

const columns: FtTableColumn<LedgerLine>[] = [
  { key: "label", header: "Libellé", isWide: true, render: ({ label }) => label },
  { key: "date", header: "Date", label: "", render: ({ accountingDate }) => formatDate(accountingDate) },
  { key: "number", header: "Écriture", label: "", render: ({ entryNumber }) => entryNumber ?? "-" },
  { key: "debit", header: "Débit", isNumber: true, render: ({ debit }) => figureOrDash(debit) },
  { key: "credit", header: "Crédit", isNumber: true, render: ({ credit }) => figureOrDash(credit) },
  { key: "balance", header: "Solde", isNumber: true, render: ({ balance }) => formatBalance(balance) },
];

/** The accounts that are unfolded at first: all of them on paper, or those that somebody has come to read. */
export type UnfoldedAccounts = "all" | ReadonlySet<number>;

/**
 * The set holds account ids and may grow after the first render, when the chart of accounts
 * arrives later than the report.
 */
type GeneralLedgerViewProps = GeneralLedger & { unfolded: UnfoldedAccounts };

export const GeneralLedgerView = ({ accounts, total, unfolded }: GeneralLedgerViewProps) => {
  if (accounts.length === 0) return <NoMovement />;
  // Only one account may take the scroll and the focus. With ids 12 and 15 sought in a ledger of
  // 10, 12 and 15, it is 12, the first in ledger order. For "all" the value is `false`, which
  // equals no account, so the print copy never moves the page.
  const firstSought = unfolded !== "all" && accounts.find(({ accountId }) => unfolded.has(accountId));
  return (
    <>
      <MovementTotals {...total} />
      <div className="divide-y divide-line border-line border-y">
        {accounts.map((account) => (
          <AccountLedger
            key={account.accountId}
            account={account}
            isUnfolded={unfolded === "all" || unfolded.has(account.accountId)}
            isSought={account === firstSought}
          />
        ))}
      </div>
    </>
  );
};

type AccountLedgerProps = { account: LedgerAccount; isUnfolded: boolean; isSought: boolean };

/** The lines are rendered only once the account is unfolded: a year holds thousands of them. */
const AccountLedger = ({ account, isUnfolded, isSought }: AccountLedgerProps) => {
  const { openingBalance, debit, credit, closingBalance, lines } = account;
  const router = useWorkspaceRouter();
  // `null` means that nobody has clicked yet, so the account follows `isUnfolded` even if that
  // changes later. Starting the state from `isUnfolded` instead would keep an account closed when
  // the sought ids arrive after the first render.
  const [chosen, setChosen] = useState<boolean | null>(null);
  const isOpen = chosen ?? isUnfolded;
  const heading = useRef<HTMLButtonElement>(null);
  // Runs when the account becomes the sought one, not at each render, so folding it or reading
  // further down doesn't pull the page back.
  useEffect(() => {
    if (!isSought) return;
    heading.current?.scrollIntoView();
    // With the focus, or the page's title would take it and scroll back to the top.
    heading.current?.focus({ preventScroll: true });
  }, [isSought]);
  // An unfolded account without lines still shows its opening balance and its movements; only the
  // table is left out. The closing balance stays in the heading, readable while folded.
  return (
    <div>
      <h2>
        <button
          ref={heading}
          type="button"
          aria-expanded={isOpen}
          onClick={() => setChosen(!isOpen)}
          className="flex min-h-11 w-full cursor-pointer items-center gap-2 py-2 text-left font-semibold"
        >
          <ChevronRight
            size={18}
            strokeWidth={1.75}
            aria-hidden
            className={`shrink-0 print:hidden ${isOpen ? "rotate-90" : ""}`}
          />
          <span className="wrap-anywhere grow">{codeAndName(account)}</span>
          <span className="shrink-0 tabular-nums">{formatBalance(closingBalance)}</span>
        </button>
      </h2>
      {isOpen && (
        <div className="flex flex-col gap-2 pb-4">
          <p className="flex flex-wrap gap-x-4 text-muted text-sm tabular-nums">
            <span>Solde initial {formatBalance(openingBalance)}</span>
            <span>Débit {formatFigure(debit)}</span>
            <span>Crédit {formatFigure(credit)}</span>
          </p>
          {lines.length > 0 && (
            <FtTable
              rows={lines}
              columns={columns}
              getRowKey={(_, index) => index}
              onRowClick={({ entryId }) => router.push(`/espace/comptabilite/entries/${entryId}`)}
            />
          )}
        </div>
      )}
    </div>
  );
};
