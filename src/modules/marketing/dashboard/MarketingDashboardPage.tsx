import { useQueryClient } from "@tanstack/react-query";
import { MailCheck, TriangleAlert } from "lucide-react";
import { useEffect, useEffectEvent } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { countOf } from "@/core/values/countOf";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { Button } from "@/ui/buttons/Button";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { audienceColumn, CampaignTable, resultColumns } from "../campagnes/CampaignTable";
import { statusColumn } from "../frame/statusColumn";
import { marketingApi } from "../marketingApi";
import { campaignStatusWords, type MarketingCampaign } from "../records/campaign";
import type { MarketingDashboard } from "../records/dashboard";
import { formatAudience, formatCampaignDate, formatCount, formatRate, requireLists } from "./dashboardRules";
import { MarketingCharts } from "./MarketingCharts";

const key = ["marketing", "dashboard"];
const refreshMs = 30_000;

const MarketingDashboardPage = () => {
  const queryClient = useQueryClient();
  const timeZone = useTimeZone();
  const query = useEspaceQuery(key, async () => requireLists(await marketingApi.dashboard()));
  const send = useAction(marketingApi.sendCampaignNow, {
    keyOf: (campaignId) => campaignId,
    success: "Campagne envoyée.",
    failure: "marketing_dashboard_send_unexpected_error",
    inlineError: true,
    invalidates: [["marketing"]],
  });

  // Unlike a query’s own interval, this replaces a load that is still running.
  const refetch = () => {
    send.clearError();
    return refreshQueries(queryClient, key);
  };
  const onTick = useEffectEvent(refetch);
  useEffect(() => {
    const timer = setInterval(() => onTick(), refreshMs);
    return () => clearInterval(timer);
  }, []);

  const { data, isFetching } = query;
  const error = send.error ? new Error(send.error) : query.error;

  return (
    <PageHeader
      titre="Résultats des campagnes"
      infos="Suivez les réactions à vos campagnes et repérez les problèmes d’envoi."
    >
      {data && isFetching && !error && <LoadingBubble label="Actualisation du tableau de bord Marketing" />}
      <DashboardView name="Marketing" query={{ data, error, isFetching, refetch }}>
        {(results) => (
          <>
            <KeyFigures {...results.dashboard} />
            <OperationalDashboardGrid>
              <MarketingCharts {...results} />
              <OperationalChartPanel
                title="Campagnes récentes"
                description="Campagnes récemment créées, planifiées ou envoyées"
                wide
              >
                <CampaignTable
                  rows={results.campaigns}
                  columns={campaignColumns(timeZone)}
                  renderSend={({ campaignId }) => (
                    <Button disabled={send.isPending} onClick={() => send.run(campaignId)}>
                      {send.isPendingFor(campaignId) ? "Envoi..." : "Envoyer"}
                    </Button>
                  )}
                />
              </OperationalChartPanel>
              <OperationalChartPanel
                title="Échecs récents"
                description="Jours ayant enregistré des erreurs d’envoi"
                wide
              >
                <FailureDays days={results.performance.filter(({ failed }) => failed > 0)} />
              </OperationalChartPanel>
            </OperationalDashboardGrid>
          </>
        )}
      </DashboardView>
    </PageHeader>
  );
};

const KeyFigures = (figures: MarketingDashboard["dashboard"]) => (
  <OperationalMetrics
    metrics={[
      {
        label: "Contacts",
        value: formatCount(figures.contacts),
        detail: countOf(figures.optInContacts, "autorisé"),
      },
      {
        label: "Emails envoyés",
        value: formatCount(figures.sentEmails),
        detail: `${formatCount(figures.queuedEmails)} en attente`,
      },
      {
        label: "Taux d’ouverture",
        value: formatRate(figures.openRate),
        detail: countOf(figures.openEvents, "ouverture"),
      },
      {
        label: "Taux d’échec",
        value: formatRate(figures.failureRate),
        detail: countOf(figures.failedEmails, "erreur"),
        isAlarm: figures.failedEmails > 0,
      },
    ]}
  />
);

const campaignColumns = (timeZone: string): FtTableColumn<MarketingCampaign>[] => [
  audienceColumn(formatAudience),
  statusColumn(campaignStatusWords),
  ...resultColumns(formatCount, formatRate),
  { key: "date", header: "Date", label: "", render: ({ scheduledAt }) => formatCampaignDate(scheduledAt, timeZone) },
];

const FailureDays = ({ days }: { days: MarketingDashboard["performance"] }) =>
  days.length === 0 ? (
    <EmptyState icon={MailCheck} titre="Aucun échec récent" text="Les erreurs d’envoi apparaîtront ici." />
  ) : (
    <ul>
      {days.map(({ period, sent, failed }) => (
        <li key={period} className="flex items-center gap-3 border-line border-t py-2.5 last:pb-0">
          <TriangleAlert size={20} strokeWidth={1.75} aria-hidden className="shrink-0 text-danger" />
          <strong className="grow font-semibold">{period}</strong>
          <span className="text-right tabular-nums">
            {formatCount(failed)} email(s) en échec
            <span className="block text-muted text-sm">{formatCount(sent)} email(s) envoyé(s)</span>
          </span>
        </li>
      ))}
    </ul>
  );

export default MarketingDashboardPage;
