/*
 * Lists the client invoices with a search, a menu on each row and a payment dialog. The search
 * text is kept in the address, and its debounced copy goes into both the query key and the
 * request, so a new search is a new query. Choosing to collect a payment in a menu puts that
 * invoice in `paying`, which opens the dialog; closing it sets `paying` back to null. A click on a
 * row opens the invoice at the same address as the menu does.
 */
import { Plus } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { DueDay } from "@/ui/DueDay";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { documentHref } from "../../commercial/documentHref";
import { facturationApi } from "../../commercial/facturationApi";
import { formatRemainder, type Invoice } from "../../commercial/records/invoice";
import { commercialStatusWords } from "../../commercial/records/workflow";
import { PaymentModal } from "../../commercial/steps/PaymentModal";
import { invoicingFailure } from "../../commercial/steps/useIssuing";
import { useInvoiceMenu } from "./useInvoiceMenu";

const invoiceTitle = ({ id, number }: Invoice) => number ?? `Facture #${id}`;

/**
 * Makes the three money columns. Each amount takes the currency of its own invoice, so nothing
 * here assumes one currency for the whole list.
 */
const amountColumn = (
  key: string,
  header: string,
  field: "total" | "paidTotal" | "remainingAmount",
): FtTableColumn<Invoice> => ({
  key,
  header,
  isNumber: true,
  isWide: true,
  render: (invoice) => formatAccountingAmount(invoice[field], invoice.currency),
});

/**
 * A long text is cut to one line, and the title still gives it in full on hover.
 */
const OneLine = ({ text }: { text: string }) => (
  <span title={text} className="inline-block max-w-full truncate align-bottom">
    {text}
  </span>
);

/**
 * These depend on no state and so stand outside the page; the actions column needs the menu and is
 * added at render. In the money columns, what follows the spread overrides it: the remaining
 * amount replaces `render` with `formatRemainder`.
 */
const columns: FtTableColumn<Invoice>[] = [
  {
    key: "number",
    header: "Numéro",
    render: (invoice) => <span className="whitespace-nowrap">{invoiceTitle(invoice)}</span>,
  },
  {
    key: "client",
    header: "Client",
    label: "",
    headerClassName: "w-full",
    fillsLine: true,
    // Without a partner name the cell stays empty, even if a company or an e-mail is known.
    // Missing parts are filtered out before joining, so the dot appears only between two that are
    // present.
    render: ({ partnerName, partnerCompany, partnerEmail }) =>
      partnerName && (
        // Without a width of its own: the column takes what the others leave.
        <div className="contain-inline-size min-w-40">
          <OneLine text={partnerName} />
          {/* Left out of a card, where it would take two more lines. */}
          <small className="ft-table-only flex text-muted text-sm/4.5">
            <OneLine text={[partnerCompany, partnerEmail].filter(Boolean).join(" · ")} />
          </small>
        </div>
      ),
  },
  {
    key: "status",
    header: "Statut",
    render: ({ status }) => <StatusWord words={commercialStatusWords.facturation} value={status} />,
  },
  {
    key: "due",
    header: "Échéance",
    // Shows a dash without a due date, where the dashboard falls back on the issue date. The day
    // counts as done once nothing remains to be paid.
    render: ({ dueDate, remainingAmount }) =>
      dueDate ? <DueDay day={dueDate.slice(0, 10)} isDone={remainingAmount <= 0} /> : "-",
  },
  { ...amountColumn("total", "Total", "total"), isKeyFigure: true, label: "" },
  { ...amountColumn("paid", "Payé", "paidTotal"), isTableOnly: true },
  { ...amountColumn("remaining", "Reste", "remainingAmount"), render: formatRemainder },
];

const loadInvoices = async (search: string) => {
  const invoices = await facturationApi.invoices(search);
  // Turns an answer that isn't a list into a failed query, which `QueryView` can report, before
  // the table tries to read rows from it.
  if (!Array.isArray(invoices)) throw new Error("facturation_invoices_response_invalid");
  return invoices;
};

const InvoicesPage = () => {
  const router = useWorkspaceRouter();
  const { search, setSearch, debouncedSearch } = useListState({ inUrl: true });
  // The key begins with `facturation`, the part that the payment step gives for invalidation.
  // Without it, a recorded payment wouldn't refresh this list.
  const invoices = useEspaceQuery(
    ["facturation", "factures", "liste", debouncedSearch],
    () => loadInvoices(debouncedSearch),
    { keepPrevious: true },
  );
  // Holds the invoice as it was when chosen: a reload of the list doesn't change what the dialog
  // was given.
  const [paying, setPaying] = useState<Invoice | null>(null);
  // Called once for the page, since a hook can't run inside the cells, and so that all rows share
  // one busy state.
  const menuOf = useInvoiceMenu(setPaying);

  // Built anew at each render, so that the menus follow that busy state.
  const actions: FtTableColumn<Invoice> = {
    key: "actions",
    header: "Actions",
    render: (invoice) => (
      <MenuModal placement="bottom-right" ariaLabel={`Actions sur ${invoiceTitle(invoice)}`} items={menuOf(invoice)} />
    ),
  };
  const may = useMay();
  // Is `false` without the right to create, and the header then gets no link.
  const newLink = may("facturation.create") && (
    <WorkspaceLink href="/espace/facturation/nouveau" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      Nouvelle facture
    </WorkspaceLink>
  );
  return (
    <PageHeader titre="Factures clients" infos="Retrouvez vos factures et suivez leurs paiements." action={newLink}>
      <div className="flex flex-col gap-3">
        <SmartInput
          value={search}
          onSearchChange={setSearch}
          placeholder="Rechercher numéro, client, note ou scanner un code"
          scannerEnabled
          scannerLabel="Scanner une facture"
        />
        <QueryView
          query={invoices}
          loading="Chargement des factures"
          failure={invoicingFailure}
          empty={
            <EmptyState
              isSearch={Boolean(debouncedSearch)}
              isAllowed={may("facturation.create")}
              titre="Aucune facture"
              text="Créez une facture pour un client."
            />
          }
        >
          {(rows) => (
            <FtTable
              rows={rows}
              columns={[...columns, actions]}
              getRowKey={({ id }) => id}
              onRowClick={(invoice) => router.push(documentHref("facturation", invoice))}
            />
          )}
        </QueryView>
        {paying && <PaymentModal invoice={paying} onClose={() => setPaying(null)} />}
      </div>
    </PageHeader>
  );
};

export default InvoicesPage;
