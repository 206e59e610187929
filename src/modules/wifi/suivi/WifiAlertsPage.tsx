/*
 * Shows the alerts of one site and filters them in the browser as the user types. The resource
 * reloads on wifi:alertChanged, and the search is applied again to whatever rows it then holds.
 * Types, severities and statuses are turned into words before being matched, so a search works on
 * what the table displays and not on the codes.
 */
import { BellOff } from "lucide-react";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate } from "@/ui/format";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { type WifiAlert, wifiAlertSeverityWords, wifiAlertStatusWords, wifiAlertTypeWords } from "../records/alert";
import { useWifiResource } from "../useWifiResource";
import { useWifiRouteId } from "../useWifiRouteId";
import { wifiApi } from "../wifiApi";

/**
 * Used by both the column and the search, which keeps the displayed word and the searched word the
 * same.
 */
const typeOf = ({ alertType }: WifiAlert) => wordOf(wifiAlertTypeWords, alertType);
const severityOf = ({ severity }: WifiAlert) => wordOf(wifiAlertSeverityWords, severity);

/**
 * A function and not a constant, because the detection date is formatted in a time zone known only
 * once the page renders.
 */
const columnsIn = (timeZone: string): FtTableColumn<WifiAlert>[] => [
  { key: "title", header: "Alerte", render: ({ title }) => title },
  { key: "type", header: "Type", render: typeOf },
  { key: "severity", header: "Sévérité", render: severityOf },
  { key: "message", header: "Message", label: "", isWide: true, fullWidth: true, render: ({ message }) => message },
  {
    key: "status",
    header: "État",
    label: "",
    isKeyFigure: true,
    render: ({ status }) => <StatusWord words={wifiAlertStatusWords} value={status} />,
  },
  {
    key: "detectedAt",
    header: "Détectée le",
    // A missing date is returned as it is, so `formatDate` is called only with a value.
    render: ({ detectedAt }) => detectedAt && formatDate(detectedAt, { timeZone }),
  },
];

const WifiAlertsPage = () => {
  const siteId = useWifiRouteId("siteId");
  // The site is part of the key, so moving to another site doesn't reuse the alerts of the
  // previous one.
  const alerts = useWifiResource(["alerts", siteId], () => wifiApi.alerts(siteId), {
    refreshOn: ["wifi:alertChanged"],
  });
  const columns = columnsIn(useTimeZone());
  const { search, setSearch } = useListState();
  // Runs on each render, including before the first answer, hence the empty list in place of
  // missing data. The listed texts are the ones a search can match: title, type, severity, status
  // and message. The detection date isn't among them, so typing a day finds nothing through it.
  const found = searchRows(alerts.data ?? [], search, (alert) => [
    alert.title,
    typeOf(alert),
    severityOf(alert),
    wordOf(wifiAlertStatusWords, alert.status),
    alert.message,
  ]);

  // The QueryView handles loading and failure, but its child ignores the rows it is offered and
  // uses `found`, the filtered ones. An empty `found` has two causes, which `isSearch` tells
  // apart: with "" in the field it is false and the site has no alerts; with text typed it is
  // true, as the filter may have removed them all.
  return (
    <PageHeader titre="Alertes Wi‑Fi" infos="Repérez les incidents et les équipements qui nécessitent votre attention.">
      <div className="flex flex-col gap-4">
        <SmartInput placeholder="Type, message, sévérité ou statut" value={search} onSearchChange={setSearch} />
        <QueryView query={alerts} loading="Chargement des alertes Wi-Fi" errorTitle="Chargement des alertes impossible">
          {() =>
            found.length === 0 ? (
              <EmptyState
                isSearch={Boolean(search)}
                icon={BellOff}
                titre="Aucune alerte Wi‑Fi"
                text="Aucun incident Wi‑Fi n’est actuellement enregistré. Les erreurs de routeur, commandes échouées et divergences de synchronisation apparaîtront ici lorsqu’elles seront détectées."
              />
            ) : (
              <FtTable rows={found} columns={columns} getRowKey={({ alertId }) => alertId} />
            )
          }
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default WifiAlertsPage;
