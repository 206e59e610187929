import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { ApiHttpError } from "@/core/records/apiErrors";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { describeError, useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { showToast } from "@/ui/toasts/showToast";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { FirstTemplateHint } from "../frame/FirstTemplateHint";
import { MarketingColumns } from "../frame/MarketingFormPanel";
import { MarketingPageLayout } from "../frame/MarketingPageLayout";
import { formatMarketingInteger, formatMarketingPercent } from "../frame/marketingFormat";
import { statusColumn } from "../frame/statusColumn";
import { marketingApi } from "../marketingApi";
import { useMarketingAudiences, useMarketingTemplates } from "../marketingQueries";
import { campaignStatusWords, everybody, type MarketingCampaign, noContacts } from "../records/campaign";
import { CampaignForm } from "./CampaignForm";
import { audienceColumn, CampaignTable, resultColumns } from "./CampaignTable";

const MarketingCampaignsPage = () => {
  const { search, setSearch, debouncedSearch } = useListState();
  const campaigns = useEspaceQuery(
    ["marketing", "campaigns", debouncedSearch],
    () => marketingApi.campaigns(debouncedSearch),
    {
      keepPrevious: true,
      // A long list leaves in turns.
      refreshEvery: (rows) => (rows?.some(({ status }) => status === "sending") ? 2000 : 0),
      // A planned one leaves by itself.
      refreshOnFocus: true,
    },
  );
  const templates = useMarketingTemplates();
  const audiences = useMarketingAudiences();
  useToastFeedback({ error: (templates.error ?? audiences.error)?.message });

  const router = useWorkspaceRouter();
  const contactsLink = { label: "Contacts", onClick: () => router.push("/espace/marketing/contacts") };
  const send = useAction(marketingApi.sendCampaignNow, {
    keyOf: (campaignId) => campaignId,
    success: "Campagne envoyée.",
    inlineError: true,
    invalidates: [["marketing"]],
    onError: (error) => {
      const isFirst = error instanceof ApiHttpError && error.details === noContacts;
      const message = describeError(error, "marketing_campaign_send_unexpected_error");
      void showToast("error", message, isFirst ? contactsLink : undefined);
    },
  });

  return (
    <PageHeader
      titre="Campagnes"
      infos="Préparez vos campagnes, choisissez leurs destinataires et suivez leurs résultats."
      backHref={false}
    >
      <MarketingPageLayout search={search} onSearchChange={setSearch} queries={[campaigns, templates, audiences]}>
        <FirstTemplateHint templates={templates.data} />
        <MarketingColumns aside={<CampaignForm templates={templates.data ?? []} audiences={audiences.data ?? []} />}>
          <SectionHeader titre="Campagnes" infos="" repeatsPageTitle />
          <QueryView query={campaigns} loading="Chargement des campagnes">
            {(rows) => (
              <CampaignTable
                rows={rows}
                isSearch={Boolean(search)}
                columns={columns}
                renderSend={({ campaignId }) => (
                  <Button
                    look="quiet"
                    className="lg:-mx-2.5"
                    busy={send.isPendingFor(campaignId)}
                    onClick={() => send.run(campaignId)}
                  >
                    Envoyer
                  </Button>
                )}
              />
            )}
          </QueryView>
        </MarketingColumns>
      </MarketingPageLayout>
    </PageHeader>
  );
};

const columns: FtTableColumn<MarketingCampaign>[] = [
  audienceColumn(({ audienceName }) => audienceName ?? everybody),
  statusColumn(campaignStatusWords),
  ...resultColumns(formatMarketingInteger, formatMarketingPercent),
];

export default MarketingCampaignsPage;
