/*
 * Explains what to check at the end of a month or a year and lists the periods already closed. The
 * page closes nothing itself: it links to last month's trial balance, worked out from the
 * workspace's current day, and guides the user through the stock entry. What StockValue adds to
 * that advice depends on the workspace's modules and the user's access. The table below is
 * read-only.
 */
import { Lock } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useTimeZone, useToday } from "@/core/workspace/espaceTime";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate, formatNumber } from "@/ui/format";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { ModulePageLink } from "@/workspace/widgets/ModulePageLink";
import { useClosingOperations } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { formatDateRange } from "../frame/formatDateRange";
import type { ClosingOperation } from "../records/closing";

/**
 * A function rather than a constant, because the currency and the time zone come from hooks and
 * are known only during a render.
 */
const columnsIn = (currency: string, timeZone: string): FtTableColumn<ClosingOperation>[] => {
  const amount = (value: number) => formatAccountingAmount(value, currency);
  return [
    { key: "name", header: "Période", render: ({ name }) => name },
    { key: "dates", header: "Dates", label: "", isWide: true, render: formatDateRange },
    {
      key: "closedAt",
      header: "Clôturée le",
      // The day on which a period was closed depends on the time zone: late evening in one is
      // already the next day in another. The workspace's zone is used, so that every user sees the
      // same date.
      render: ({ closedAt }) => (closedAt ? formatDate(closedAt, { timeZone }) : "-"),
    },
    { key: "entries", header: "Écritures", isNumber: true, render: ({ entryCount }) => formatNumber(entryCount) },
    { key: "revenue", header: "Produits", isNumber: true, render: ({ revenue }) => amount(revenue) },
    { key: "expenses", header: "Charges", isNumber: true, render: ({ expenses }) => amount(expenses) },
    { key: "result", header: "Résultat", isNumber: true, render: ({ result }) => amount(result) },
  ];
};

/** `today` is YYYY-MM-DD. */
const balanceOfLastMonth = (today: string) => {
  // The parts become numbers, with the month counted from 1: "2025-03-15" gives 2025 and 3. The
  // defaults apply only to a part that is missing.
  const [year = 0, month = 1] = today.split("-").map(Number);
  // Built in UTC and read back in UTC, so the browser's time zone can't move the result to the day
  // before or after. The first ten characters of the ISO text are the date.
  const dayOf = (monthIndex: number, day: number) =>
    new Date(Date.UTC(year, monthIndex, day)).toISOString().slice(0, 10);
  // Date.UTC counts months from 0, so `month - 2` is last month, and day 0 of a month is the last
  // day of the one before. On 2025-03-15 this gives 2025-02-01 to 2025-02-28. January needs no
  // special case, since a negative index goes back a year: on 2025-01-10 the range is 2024-12-01
  // to 2024-12-31.
  const range = { startDate: dayOf(month - 2, 1), endDate: dayOf(month - 1, 0) };
  return `/espace/comptabilite/reports?${new URLSearchParams({ report: "trial_balance", ...range })}`;
};

/** Where the value of the stock is found, or who knows it. */
const StockValue = () => {
  // Ends the paragraph on stock in one of three ways: nothing without the inventory module, advice
  // to ask someone else when the user can't open its page, or the link. Both texts begin with a
  // space because they follow a sentence in the same paragraph.
  const { hasModule } = useEntitlements();
  const { canAccessHref } = useAccessControl();
  // One constant serves the access check and the link, so the right that is tested is that of the
  // page being opened.
  const href = "/espace/dashboard/inventaire";
  if (!hasModule("inventaire")) return null;
  if (!canAccessHref(href)) return " Demandez cette valeur à la personne qui tient le stock.";
  return (
    <>
      {" "}
      Inventaire donne celle d’aujourd’hui : retirez-en ce qui est entré depuis, et ajoutez-y ce qui est sorti, au prix
      d’achat. <ModulePageLink href={href}>Voir la valeur du stock</ModulePageLink>
    </>
  );
};

const AccountingClosingPage = () => {
  const closings = useClosingOperations();
  // Both hooks run on every render, before any data is there, so a change of currency or time zone
  // rebuilds the columns.
  const columns = columnsIn(useAccountingCurrency(), useTimeZone());

  return (
    <AccountingWorkspace
      title="Clôture"
      description="Une période clôturée n’accepte plus d’écriture : ses chiffres sont définitifs."
    >
      <p>
        Brevantil ne clôture ni les mois ni les exercices : vérifiez leur balance.{" "}
        <WorkspaceLink href={balanceOfLastMonth(useToday())} className="font-semibold text-accent underline">
          Ouvrir la balance du mois dernier
        </WorkspaceLink>
      </p>
      <p>
        En fin d’exercice, ne passez aucune écriture de clôture : le résultat est reporté de lui-même. Les
        amortissements du module Immobilisations s’enregistrent aussi d’eux-mêmes, ceux de décembre en janvier ; le mois
        de l’achat compte en entier.
      </p>
      <p>
        Vérifiez vos caisses, et que vos factures, vos paies et vos écritures de l’année sont comptabilisées, puis
        saisissez la variation de votre stock : ce qui sépare sa valeur au dernier jour du solde du compte 370. S’il a
        augmenté, débitez le 370 et créditez le 603 ; s’il a baissé, l’inverse.
        <StockValue />
      </p>
      <QueryView
        query={closings}
        loading="Chargement des clôtures"
        empty={
          <EmptyState
            icon={Lock}
            titre="Aucune période clôturée"
            text="Vos périodes restent ouvertes : vous n’avez rien à clôturer."
          />
        }
      >
        {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ periodId }) => periodId} />}
      </QueryView>
    </AccountingWorkspace>
  );
};

export default AccountingClosingPage;
