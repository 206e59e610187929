/*
 * Renders the read-only lists of the accounting settings: chart models, posting rules,
 * configuration versions and exchange rates. Each table pairs a constant column list with a
 * component that receives its rows, or `undefined` while they are absent. The components fetch
 * nothing and hold no state. Codes are turned into words by the columns, so the rows stay as they
 * were received.
 */
import { ArrowRightLeft, Workflow } from "lucide-react";
import { wordOf } from "@/core/values/words";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatRate } from "../frame/formatFigure";
import { activeColumn, statusColumn } from "../frame/statusColumn";
import type { AccountingChartModel } from "../records/chartModel";
import { type AccountingPostingRule, postingEventWords, postingRuleStatusWords } from "../records/postingRule";
import {
  type AccountingConfigurationVersion,
  type AccountingExchangeRate,
  accountingPolicyWords,
  accountingStandardWords,
  configurationStatusWords,
} from "../records/settings";

// A list that has not arrived shows nothing: the page’s frame says that it is loading, or why it failed.

const modelColumns: FtTableColumn<AccountingChartModel>[] = [
  { key: "code", header: "Code", render: ({ code }) => code },
  { key: "name", header: "Modèle", label: "", render: ({ name }) => name },
  { key: "standard", header: "Norme", render: ({ standard }) => wordOf(accountingStandardWords, standard) },
  { key: "version", header: "Version", render: ({ version }) => version },
  { key: "accounts", header: "Comptes", isNumber: true, render: ({ accountCount }) => accountCount },
  { key: "scope", header: "Portée", render: ({ systemModel }) => (systemModel ? "Système" : "Espace") },
  activeColumn,
];

/**
 * Tests for the list itself, not its length: `undefined` renders nothing, but an empty array still
 * renders the table.
 */
export const ChartModelsTable = ({ chartModels }: { chartModels: AccountingChartModel[] | undefined }) =>
  chartModels && <FtTable rows={chartModels} columns={modelColumns} getRowKey={({ chartModelId }) => chartModelId} />;

/**
 * The status column is built from this record's own words, whereas chart models use the ready-made
 * `activeColumn`.
 */
const ruleColumns: FtTableColumn<AccountingPostingRule>[] = [
  { key: "code", header: "Code", render: ({ code }) => code },
  { key: "event", header: "Événement", render: ({ eventCode }) => wordOf(postingEventWords, eventCode) },
  { key: "priority", header: "Priorité", isNumber: true, render: ({ priority }) => priority },
  { key: "version", header: "Version", isNumber: true, render: ({ version }) => version },
  statusColumn(postingRuleStatusWords),
];

/**
 * Three outcomes. With `undefined`, `rules?.length` is `undefined` and not 0, so the second branch
 * is taken and renders nothing. An empty array shows the explanation, and a filled one shows the
 * table. Testing `!rules?.length` instead would announce that there are no rules before the list
 * has arrived.
 */
export const PostingRulesTable = ({ rules }: { rules: AccountingPostingRule[] | undefined }) =>
  rules?.length === 0 ? (
    <EmptyState
      icon={Workflow}
      titre="Aucune règle"
      text="Sans règle, chaque opération reçoit son écriture standard."
    />
  ) : (
    rules && <FtTable rows={rules} columns={ruleColumns} getRowKey={({ postingRuleId }) => postingRuleId} />
  );

/**
 * Standards and policies use the same word lists as the settings form, so a version reads here as
 * it did when it was chosen.
 */
const versionColumns: FtTableColumn<AccountingConfigurationVersion>[] = [
  { key: "version", header: "Version", render: ({ version }) => version },
  { key: "standard", header: "Norme", render: (row) => wordOf(accountingStandardWords, row.accountingStandard) },
  { key: "policy", header: "Politique", render: (row) => wordOf(accountingPolicyWords, row.accountingPolicy) },
  { key: "from", header: "Prise d’effet", render: ({ effectiveFrom }) => formatDate(effectiveFrom) },
  { key: "reason", header: "Motif", fullWidth: true, render: ({ migrationReason }) => migrationReason },
  statusColumn(configurationStatusWords),
];

/**
 * The heading stands outside the condition, so the section keeps its title and its place while the
 * versions are still absent.
 */
export const ConfigurationHistory = ({ versions }: { versions: AccountingConfigurationVersion[] | undefined }) => (
  <section aria-label="Historique de configuration" className="flex min-w-0 flex-col gap-3">
    <SectionHeader titre="Historique de configuration" infos="" />
    {versions && <FtTable rows={versions} columns={versionColumns} getRowKey={(row) => row.configurationVersionId} />}
  </section>
);

/**
 * The base currency comes first: a base of EUR quoted in USD reads "EUR/USD". The rate has its own
 * formatter, `formatRate`, apart from the one for amounts.
 */
const rateColumns: FtTableColumn<AccountingExchangeRate>[] = [
  { key: "pair", header: "Paire", render: ({ baseCurrency, quoteCurrency }) => `${baseCurrency}/${quoteCurrency}` },
  { key: "rate", header: "Taux", isNumber: true, render: ({ rate }) => formatRate(rate) },
  { key: "date", header: "Date", render: ({ rateDate }) => formatDate(rateDate) },
  { key: "source", header: "Source", render: ({ source }) => source },
];

/**
 * Makes the same distinction as the posting rules between an absent list and an empty one, but
 * under a heading that is shown in both cases.
 */
export const ExchangeRates = ({ rates }: { rates: AccountingExchangeRate[] | undefined }) => (
  <section aria-label="Taux de change" className="flex min-w-0 flex-col gap-3">
    <SectionHeader titre="Taux de change" infos="" />
    {rates?.length === 0 ? (
      <EmptyState
        icon={ArrowRightLeft}
        titre="Aucun taux de change"
        text="Les taux de vos écritures comptabilisées en devise apparaîtront ici."
      />
    ) : (
      rates && <FtTable rows={rates} columns={rateColumns} getRowKey={({ exchangeRateId }) => exchangeRateId} />
    )}
  </section>
);
