import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate } from "@/ui/format";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { formatFigure } from "../frame/formatFigure";
import { type AccountingEntrySummary, entryTitle, shownStatusOf, shownStatusWords } from "../records/entry";

export const EntryLink = ({ entry }: { entry: AccountingEntrySummary }) => (
  <WorkspaceLink href={`/espace/comptabilite/entries/${entry.entryId}`} className="whitespace-nowrap hover:underline">
    {entryTitle(entry)}
  </WorkspaceLink>
);

/** The columns from which the lists of entries are made. */
export const entryColumns = {
  number: {
    key: "number",
    header: "N°",
    render: (entry) => <EntryLink entry={entry} />,
  },
  date: {
    key: "date",
    header: "Date comptable",
    label: "",
    render: ({ accountingDate }) => <span className="whitespace-nowrap">{formatDate(accountingDate)}</span>,
  },
  reference: { key: "reference", header: "Référence", label: "", render: ({ reference }) => reference },
  description: {
    key: "description",
    header: "Description",
    label: "",
    isWide: true,
    // A pasted address is broken, and doesn’t widen the table.
    render: ({ description }) => <div className="wrap-anywhere min-w-40">{description}</div>,
  },
  debit: {
    key: "debit",
    header: "Débit",
    isNumber: true,
    isKeyFigure: true,
    render: ({ totalDebit }) => formatFigure(totalDebit),
  },
  credit: {
    key: "credit",
    header: "Crédit",
    isNumber: true,
    // It repeats the debit.
    isTableOnly: true,
    render: ({ totalCredit }) => formatFigure(totalCredit),
  },
  status: {
    key: "status",
    header: "État",
    label: "",
    render: (entry) => <StatusWord words={shownStatusWords} value={shownStatusOf(entry)} />,
  },
} satisfies Record<string, FtTableColumn<AccountingEntrySummary>>;
