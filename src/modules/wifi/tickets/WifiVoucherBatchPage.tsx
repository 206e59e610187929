/*
 * Shows one batch of tickets: its details, its tickets with a button to sell each one, and the
 * printing of its cards. The batch query decides what the page shows, and the ticket list has its
 * own loading and error state nested inside it. Plans and sites only turn ids into names. Selling
 * and printing are left to two hooks, whose dialog and print sheet are rendered at the end of the
 * page, outside the queries.
 */
import { Printer, Tickets } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable } from "@/ui/table/FtTable";
import { useTicketCounter } from "../accueil/useTicketCounter";
import { wifiBatchStatusWords } from "../records/voucher";
import { useWifiRouteId } from "../useWifiRouteId";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { useWifiPlans, useWifiSites } from "../wifiQueries";
import { useCardPrinting } from "./print/useCardPrinting";
import { WifiVoucherPrintCards } from "./print/WifiVoucherPrintCards";
import { useWifiBatch, useWifiVouchers } from "./ticketQueries";
import { voucherColumns } from "./voucherColumns";

/**
 * A batch query that succeeds without a batch leads to the "indisponible" state, which is separate
 * from a failed load.
 */
const WifiVoucherBatchPage = () => {
  const siteId = useWifiRouteId("siteId");
  const batchId = useWifiRouteId("batchId");
  const batch = useWifiBatch(siteId, batchId);
  // Fetches the tickets of the whole site; the table keeps those whose batchId equals the one in
  // the route.
  const vouchers = useWifiVouchers(siteId);
  // Plans and sites never hold the page back: while they load, or if the id is not found, the name
  // reads "—".
  const plans = useWifiPlans();
  const sites = useWifiSites();
  // One counter serves every row: its sellButton is the render function of the extra "actions"
  // column, and its dialog is mounted once for the page.
  const counter = useTicketCounter(siteId);
  // The hook is given the way to fetch the cards and the button passes the batch id to run. Only
  // the cards of the print sheet are kept. A failure shows in the banner above the details, so the
  // batch stays readable.
  const printing = useCardPrinting(async (id) => (await wifiApi.voucherBatchPrintSheet(siteId, id)).cards);

  // The header's title falls back to a generic name until the batch has loaded. The print button
  // does not wait for that load, as it only needs the id from the route.
  return (
    <PageHeader
      titre={batch.data?.name ?? "Lot de tickets"}
      infos="Retrouvez les tickets du lot, leur quantité et l’offre associée."
      action={
        <Button look="main" icon={Printer} busy={printing.isPending} onClick={() => printing.run(batchId)}>
          {printing.isPending ? (
            "Préparation…"
          ) : (
            <span>
              Imprimer<span className="max-sm:sr-only"> la planche</span>
            </span>
          )}
        </Button>
      }
    >
      <FailureBanner title="Préparation des tickets impossible" error={printing.error} />
      <QueryView
        query={batch}
        loading="Chargement du lot de tickets Wi-Fi"
        errorTitle="Chargement du lot Wi‑Fi impossible"
      >
        {(loaded) =>
          loaded ? (
            <div className="flex flex-col gap-4">
              <div className="card">
                <DetailList
                  details={[
                    ["État", <StatusWord key="status" words={wifiBatchStatusWords} value={loaded.status} />],
                    ["Quantité", loaded.quantity],
                    ["Préfixe", loaded.prefix],
                    ["Plan", plans.data?.find(({ planId }) => planId === loaded.planId)?.name ?? "—"],
                    ["Site", sites.data?.find((site) => site.siteId === loaded.siteId)?.name ?? "—"],
                  ]}
                />
              </div>
              <QueryView
                query={vouchers}
                loading="Chargement des tickets Wi-Fi"
                errorTitle="Chargement des tickets Wi‑Fi impossible"
              >
                {(all) => (
                  <FtTable
                    rows={all.filter((voucher) => voucher.batchId === batchId)}
                    columns={[...voucherColumns, { key: "actions", header: "Ticket", render: counter.sellButton }]}
                    getRowKey={({ voucherId }) => voucherId}
                  />
                )}
              </QueryView>
            </div>
          ) : (
            <EmptyState
              icon={Tickets}
              titre="Lot de tickets indisponible"
              text="Ce lot n’est pas disponible dans l’espace courant. Revenez à la liste des lots pour sélectionner un lot existant et suivre son provisioning."
            />
          )
        }
      </QueryView>
      <WifiVoucherPrintCards {...printing.sheet} />
      {counter.dialog}
    </PageHeader>
  );
};

export default WifiVoucherBatchPage;
