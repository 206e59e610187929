import { useRef } from "react";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import {
  useAccountingSettings,
  useChartModels,
  useConfigurationVersions,
  useExchangeRates,
  usePostingRules,
} from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { StoppedPageError } from "../frame/StoppedPage";
import { ChartModelsSection } from "./ChartModelsSection";
import { PostingRulesSection } from "./PostingRulesSection";
import { SettingsSection } from "./SettingsSection";
import { ConfigurationHistory, ExchangeRates } from "./SettingsTables";
import { useSettingsRunner } from "./useSettingsRunner";

const AccountingSettingsPage = () => {
  const currency = useAccountingCurrency();
  const settings = useAccountingSettings();
  const chartModels = useChartModels();
  const exchangeRates = useExchangeRates();
  const versions = useConfigurationVersions();
  const postingRules = usePostingRules();
  const lists = [chartModels, exchangeRates, versions, postingRules];
  const queries = [settings, ...lists];

  const runner = useSettingsRunner();
  const settingsForm = useRef<{ refill: () => void }>(null);
  const reloadSettings = async () => {
    if ((await settings.refetch()).isSuccess) settingsForm.current?.refill();
  };

  if (settings.data && settings.data.baseCurrency !== currency)
    throw new StoppedPageError("La devise comptable ne correspond pas à la devise de l’espace.");

  return (
    <AccountingWorkspace
      title="Paramètres comptables"
      description="Choisissez votre plan comptable et les règles d’enregistrement de vos opérations."
      actions={<RefreshButton queries={[{ refetch: reloadSettings }, ...lists]} />}
      loading={queries.some(({ isFetching }) => isFetching)}
      error={runner.error ?? queries.find(({ error }) => error)?.error}
    >
      <fieldset disabled={runner.isPending} className="@container flex min-w-0 flex-col gap-6">
        {/* Not from the frame’s cached copy: the page’s own answer would replace what was typed meanwhile. */}
        {settings.data && settings.isFetchedAfterMount ? (
          <SettingsSection
            settings={settings.data}
            ref={settingsForm}
            chartModels={chartModels.data ?? []}
            runner={runner}
          />
        ) : (
          <ListSkeleton rows={9} />
        )}
        <ChartModelsSection chartModels={chartModels.data} runner={runner} />
        <PostingRulesSection rules={postingRules.data} runner={runner} />
        <div className="grid @4xl:grid-cols-[3fr_2fr] grid-cols-1 items-start gap-6">
          <ConfigurationHistory versions={versions.data} />
          <ExchangeRates rates={exchangeRates.data} />
        </div>
      </fieldset>
    </AccountingWorkspace>
  );
};

export default AccountingSettingsPage;
