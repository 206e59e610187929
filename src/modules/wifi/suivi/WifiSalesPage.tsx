/*
 * Shows the Wi-Fi sales of the site named in the route, as a searchable table. The rows come from
 * wifiApi.sales, pass through searchRows in the browser, and end either in FtTable or in an empty
 * state that offers the ticket counter's actions. Payment methods and statuses go through the same
 * word tables for display and for search, so a user finds a sale by the words on screen. The
 * counter hook supplies both those actions and the dialog rendered at the end of the page.
 */
import { Receipt } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useTicketCounter } from "../accueil/useTicketCounter";
import { type WifiSale, wifiPaymentMethodWords, wifiSaleStatusWords } from "../records/sale";
import { useWifiResource } from "../useWifiResource";
import { useWifiRouteId } from "../useWifiRouteId";
import { Moment } from "../widgets/Moment";
import { wifiApi } from "../wifiApi";

/**
 * An amount means nothing without its currency, so a blank or whitespace-only code throws during
 * the render instead of printing a bare figure.
 */
const formatSaleAmount = ({ amount, currency }: WifiSale) => {
  if (!currency.trim()) throw new Error("La devise de la vente Wi-Fi est obligatoire.");
  return formatAccountingAmount(amount, currency);
};

/**
 * Used by the payment column and by the search: change the wording here and both stay in step.
 */
const paymentOf = ({ paymentMethod }: WifiSale) => wordOf(wifiPaymentMethodWords, paymentMethod);

// A counter sale has no reference: on a phone its date names it.
const columns: FtTableColumn<WifiSale>[] = [
  { key: "reference", header: "Référence", isDetail: true, render: ({ paymentReference }) => paymentReference ?? "—" },
  { key: "amount", header: "Montant", label: "", isNumber: true, render: formatSaleAmount },
  { key: "method", header: "Paiement", render: paymentOf },
  {
    key: "status",
    header: "État",
    label: "",
    render: ({ status }) => <StatusWord words={wifiSaleStatusWords} value={status} />,
  },
  { key: "soldAt", header: "Vendu le", label: "", isName: true, render: ({ soldAt }) => <Moment at={soldAt} /> },
];

/**
 * The hooks run before any loading or error state is handled, so the code after them must cope
 * with sales.data being undefined. The counter's dialog is rendered outside QueryView, so the
 * state of the sales query does not decide whether it is mounted.
 */
const WifiSalesPage = () => {
  const siteId = useWifiRouteId("siteId");
  const sales = useWifiResource(["sales", siteId], () => wifiApi.sales(siteId));
  const counter = useTicketCounter(siteId);
  const { search, setSearch } = useListState();
  // Until the sales arrive the search runs on an empty list. That never reads as "no sales",
  // because the result is only used inside QueryView's render function. Amount and date are not
  // among the searched values.
  const found = searchRows(sales.data ?? [], search, (sale) => [
    sale.paymentReference,
    paymentOf(sale),
    wordOf(wifiSaleStatusWords, sale.status),
  ]);

  return (
    <PageHeader titre="Ventes Wi‑Fi" infos="Consultez les ventes réalisées sur place et depuis votre portail Wi‑Fi.">
      <div className="flex flex-col gap-4">
        <SmartInput placeholder="Référence, paiement ou statut" value={search} onSearchChange={setSearch} />
        <QueryView
          query={sales}
          loading="Chargement des ventes Wi-Fi"
          errorTitle="Chargement des ventes Wi‑Fi impossible"
        >
          {() =>
            found.length === 0 ? (
              <EmptyState
                isSearch={Boolean(search)}
                icon={Receipt}
                titre="Aucune vente Wi‑Fi"
                text="Les ventes confirmées apparaîtront ici lorsqu’un accès Wi‑Fi sera vendu au comptoir ou via un parcours de paiement disponible."
                action={counter.firstActions}
              />
            ) : (
              <FtTable rows={found} columns={columns} getRowKey={({ saleId }) => saleId} />
            )
          }
        </QueryView>
      </div>
      {counter.dialog}
    </PageHeader>
  );
};

export default WifiSalesPage;
