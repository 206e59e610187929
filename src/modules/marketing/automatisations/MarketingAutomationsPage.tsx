import { Workflow } from "lucide-react";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { FirstTemplateHint } from "../frame/FirstTemplateHint";
import { MarketingColumns } from "../frame/MarketingFormPanel";
import { MarketingPageLayout } from "../frame/MarketingPageLayout";
import { formatMarketingInteger } from "../frame/marketingFormat";
import { NameCell } from "../frame/NameCell";
import { statusColumn } from "../frame/statusColumn";
import { marketingApi } from "../marketingApi";
import { useMarketingTemplates } from "../marketingQueries";
import { automationStatusWords, type MarketingAutomation, triggerWords } from "../records/automation";
import { AutomationForm } from "./AutomationForm";

const MarketingAutomationsPage = () => {
  const { search, setSearch } = useListState();
  const automations = useEspaceQuery(["marketing", "automations"], marketingApi.automations);
  const templates = useMarketingTemplates();
  useToastFeedback({ error: templates.error?.message });

  return (
    <PageHeader titre="Envois automatiques" infos="Choisissez les événements qui déclenchent l’envoi de vos messages.">
      <MarketingPageLayout search={search} onSearchChange={setSearch} queries={[automations, templates]}>
        <FirstTemplateHint templates={templates.data} />
        <MarketingColumns aside={<AutomationForm templates={templates.data ?? []} />}>
          <SectionHeader titre="Automatisations" infos="" repeatsPageTitle />
          <QueryView query={automations} loading="Chargement des automatisations">
            {(rows) => (
              <AutomationTable
                rows={searchRows(rows, search, ({ name, triggerKey }) => [name, wordOf(triggerWords, triggerKey)])}
                isSearch={Boolean(search)}
              />
            )}
          </QueryView>
        </MarketingColumns>
      </MarketingPageLayout>
    </PageHeader>
  );
};

const columns: FtTableColumn<MarketingAutomation>[] = [
  { key: "name", header: "Nom", render: ({ name }) => <NameCell name={name} detail={null} /> },
  { key: "trigger", header: "Déclencheur", label: "", render: ({ triggerKey }) => wordOf(triggerWords, triggerKey) },
  { key: "steps", header: "Étapes", isNumber: true, render: ({ stepsCount }) => formatMarketingInteger(stepsCount) },
  { key: "runs", header: "Envois", isNumber: true, render: ({ runsCount }) => formatMarketingInteger(runsCount) },
  statusColumn(automationStatusWords),
];

const AutomationTable = ({ rows, isSearch }: { rows: readonly MarketingAutomation[]; isSearch: boolean }) =>
  rows.length === 0 ? (
    <EmptyState
      isSearch={isSearch}
      icon={Workflow}
      titre="Aucune automatisation"
      text="Créez un scénario marketing automatisé."
    />
  ) : (
    <FtTable rows={rows} columns={columns} getRowKey={({ automationId }) => automationId} />
  );

export default MarketingAutomationsPage;
