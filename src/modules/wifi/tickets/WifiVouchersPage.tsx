/*
 * Lists the tickets of the site named in the route, narrowed by a search, and lets the user export
 * them, sell one or print one. One filtered list feeds both the table and the CSV, so an export
 * holds just what the search leaves. A click on print fetches one card, `useCardPrinting` keeps it
 * in its state, and the sheet at the bottom of the page draws it into the body, from where it is
 * printed. The sell button, the sale dialog and the action of the empty state come from one
 * `counter`, which shares its state between them.
 */
import { Download, Printer, Ticket } from "lucide-react";
import { useMemo } from "react";
import { saveCsv } from "@/core/shell/saveFile";
import { withoutAccents } from "@/core/values/withoutAccents";
import { wordOf } from "@/core/values/words";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useTicketCounter } from "../accueil/useTicketCounter";
import { isPrintable, type WifiVoucher, wifiVoucherStatusWords } from "../records/voucher";
import { useWifiRouteId } from "../useWifiRouteId";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { useCardPrinting } from "./print/useCardPrinting";
import { WifiVoucherPrintCards } from "./print/WifiVoucherPrintCards";
import { useWifiVouchers } from "./ticketQueries";
import { voucherColumns } from "./voucherColumns";
import { vouchersCsv } from "./vouchersCsv";

/**
 * The buttons need the page’s hooks, so this cell renders nothing and they come through
 * `renderRowActions`.
 */
const columns: FtTableColumn<WifiVoucher>[] = [
  ...voucherColumns,
  { key: "actions", header: "Ticket", render: () => null },
];

const WifiVouchersPage = () => {
  // Throws when the id is not valid, so the hooks below receive a number and have no null case.
  const siteId = useWifiRouteId("siteId");
  const vouchers = useWifiVouchers(siteId);
  const counter = useTicketCounter(siteId);
  const { search, setSearch } = useListState({ inUrl: true });
  // The search is folded like the texts it is compared with: " Vendu " becomes "vendu". Only
  // spaces give an empty term, which every text includes, so the whole list stays.
  const term = fold(search.trim());
  const found = useVoucherSearch(vouchers.data, term);

  // The hook prints lists, so the single card is wrapped in one. Each answer is thus a new array,
  // which makes the hook’s effect run again when the same ticket is printed twice.
  const printing = useCardPrinting(async (voucherId) => [await wifiApi.voucherPrintCard(siteId, voucherId)]);
  const timeZone = useTimeZone();
  // Takes `found` rather than `vouchers.data`, so rows hidden by the search stay out of the file.
  const exportCsv = useAction(() => saveCsv(vouchersCsv(found, timeZone), "wifi-vouchers.csv"), {
    failure: "Export des tickets impossible.",
  });

  // The sheet and the dialog stand outside `QueryView`, so they don’t depend on what it shows for
  // the query. `isPendingFor` takes the ticket’s id, which is also the action’s key, so only the
  // button of the ticket being fetched turns busy.
  return (
    <PageHeader
      titre="Tickets Wi‑Fi"
      infos="Chaque ticket utilise automatiquement le QR Wi‑Fi direct si le routeur le permet, sinon le QR du portail."
      action={
        <Button icon={Download} onClick={() => exportCsv.run()}>
          CSV
        </Button>
      }
    >
      <div className="mb-3">
        <SmartInput placeholder="Code, utilisateur ou statut" value={search} onSearchChange={setSearch} />
      </div>
      <FailureBanner title="Préparation du ticket impossible" error={printing.error} />
      <QueryView
        query={vouchers}
        loading="Chargement des tickets Wi-Fi"
        errorTitle="Chargement des tickets Wi‑Fi impossible"
      >
        {() =>
          found.length === 0 ? (
            <EmptyState
              isSearch={Boolean(search)}
              icon={Ticket}
              titre="Aucun ticket Wi‑Fi"
              text="Les tickets apparaîtront ici après la génération d’un lot et leur provisioning sur le routeur. Un ticket non provisionné n’est pas considéré comme disponible pour un client."
              action={counter.firstActions}
            />
          ) : (
            <FtTable
              rows={found}
              columns={columns}
              getRowKey={({ voucherId }) => voucherId}
              renderRowActions={(voucher) => (
                <>
                  {counter.sellButton(voucher)}
                  {isPrintable(voucher) && (
                    <Button
                      look="quiet"
                      icon={Printer}
                      busy={printing.isPendingFor(voucher.voucherId)}
                      onClick={() => printing.run(voucher.voucherId)}
                    >
                      Imprimer
                    </Button>
                  )}
                </>
              )}
            />
          )
        }
      </QueryView>
      <WifiVoucherPrintCards {...printing.sheet} />
      {counter.dialog}
    </PageHeader>
  );
};

/**
 * Both sides of the search must pass through here: folding only one would lose the matches that
 * differ by case.
 */
const fold = (text: string) => withoutAccents(text).toLowerCase();

/** A site has up to tens of thousands of tickets: their texts are built once for each answer, not for each key. */
const useVoucherSearch = (vouchers: WifiVoucher[] | undefined, term: string) => {
  // `texts[i]` belongs to `vouchers[i]`, so neither list may be sorted or filtered without the
  // other. A sold ticket "WIFI-A" of user "u" gives "wifi-a u vendu": the status is searched by
  // its French word, and a term such as "a u" may span two fields.
  const texts = useMemo(
    () =>
      vouchers?.map(({ publicCode, username, status }) =>
        fold(`${publicCode} ${username} ${wordOf(wifiVoucherStatusWords, status)}`),
      ),
    [vouchers],
  );
  // Before the first answer there are no tickets, and the result is an empty list rather than
  // undefined.
  return vouchers?.filter((_, index) => texts?.[index]?.includes(term)) ?? [];
};

export default WifiVouchersPage;
