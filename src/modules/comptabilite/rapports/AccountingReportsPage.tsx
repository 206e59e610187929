/*
 * Lets the user choose an accounting report and its dates, then shows the result on screen and
 * prepares a second rendering for print. The choices are read from the address and completed with
 * defaults: the current fiscal year and the first definition. Once a definition and a valid range
 * are both known, `Report` queries the figures and `renderReport` picks the view for their kind.
 * Creating or editing a definition goes through a modal, after which the saved report becomes the
 * chosen one.
 */
import { Plus } from "lucide-react";
import { useState } from "react";
import * as v from "valibot";
import { parseId } from "@/core/records/parseId";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { DateInput } from "@/ui/inputs/DateInput";
import { Select } from "@/ui/inputs/Select";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PrintSheet } from "@/ui/print/PrintSheet";
import { useAccountingAccounts, useAccountingReport, useReportDefinitions } from "../accountingQueries";
import { accountBranch } from "../comptes/accountRows";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { formatDateRange } from "../frame/formatDateRange";
import { useCurrentFiscalYear } from "../frame/useCurrentFiscalYear";
import { type DateRange, dateRangeSchema } from "../records/period";
import type { AccountingReport, ReportDefinition } from "../records/report";
import { AnalyticResultView } from "./AnalyticResultView";
import { GeneralLedgerView, type UnfoldedAccounts } from "./GeneralLedgerView";
import { IncomeStatementView } from "./IncomeStatementView";
import { ReportDefinitionModal, type ReportEdition } from "./ReportDefinitionModal";
import { ReportMenu } from "./ReportMenu";
import { TrialBalanceView } from "./TrialBalanceView";

/** The report and its dates stand in the address, so that coming back from an entry finds them again. */
const AccountingReportsPage = () => {
  const definitions = useReportDefinitions();
  const { filter, setFilters } = useListState<"report" | "startDate" | "endDate" | "account">({ inUrl: true });
  const year = useCurrentFiscalYear();
  // Each date falls back by itself: an address with only a start date keeps it and takes the end
  // of the fiscal year. `||` is used so that an empty string also falls back. Until the year is
  // known there is no range, hence no date fields and no report.
  const range = year && {
    startDate: filter("startDate") || year.startDate,
    endDate: filter("endDate") || year.endDate,
  };
  // Only the first problem is shown, and a valid range gives `undefined`. An invalid one hides the
  // report, so it isn't queried, but leaves the date fields in place to be corrected.
  const rangeError = range && v.safeParse(dateRangeSchema, range).issues?.[0].message;
  // A code in the address that matches no definition falls back to the first one. It stays
  // `undefined` while the definitions load or when there are none.
  const shown = definitions.data?.find(({ code }) => code === filter("report")) ?? definitions.data?.[0];

  // `null` means that the modal is closed. The button below opens it to create, and the report
  // menu receives the same setter to edit.
  const [edition, setEdition] = useState<ReportEdition | null>(null);
  const may = useMay();
  const newButton = may("comptabilite.create") && (
    <Button look="main" icon={Plus} onClick={() => setEdition({ mode: "create" })}>
      Nouveau rapport
    </Button>
  );
  return (
    <AccountingWorkspace
      title="Rapports"
      description="Vos états, calculés sur les écritures comptabilisées."
      actions={newButton}
      error={rangeError}
    >
      <QueryView query={definitions} loading="Chargement des rapports">
        {(rows) => (
          <div className="flex flex-wrap items-end gap-3">
            <div className="flex min-w-0 grow basis-72 items-end gap-1">
              <div className="min-w-0 grow">
                <Select
                  mode="label"
                  label="Rapport"
                  value={shown?.code}
                  options={rows.map(({ code, name }) => ({ value: code, label: name }))}
                  onChange={(report) => setFilters({ report })}
                />
              </div>
              {shown && <ReportMenu definition={shown} onEdit={setEdition} />}
            </div>
            {range && (
              <div className="grid grow basis-72 grid-cols-2 gap-3">
                <DateInput label="Du" value={range.startDate} onChange={(startDate) => setFilters({ startDate })} />
                <DateInput label="Au" value={range.endDate} onChange={(endDate) => setFilters({ endDate })} />
              </div>
            )}
          </div>
        )}
      </QueryView>
      {shown && range && !rangeError && (
        <Report definition={shown} range={range} openAccountId={parseId(filter("account"))} />
      )}
      {edition && (
        <ReportDefinitionModal
          edition={edition}
          onSaved={({ code }) => setFilters({ report: code })}
          onClose={() => setEdition(null)}
        />
      )}
    </AccountingWorkspace>
  );
};

/**
 * `openAccountId` comes from the address and is `null` when no account is to be opened.
 */
type ReportProps = { definition: ReportDefinition; range: DateRange; openAccountId: number | null };

/**
 * Mounted only with a valid range, so its hooks can query at once without checking the dates
 * again.
 */
const Report = ({ definition, range, openAccountId }: ReportProps) => {
  const { code, name, accountFilter, version, systemDefinition } = definition;
  const report = useAccountingReport(code, range.startDate, range.endDate);
  // The flag is true only when the address names an account, since the chart serves here only to
  // find that account's branch.
  const accounts = useAccountingAccounts(openAccountId !== null);
  // The branch is worked out again at each render, so it fills in once the accounts arrive,
  // possibly after the report is already on screen. With no account sought, the set is empty and
  // the ledger starts folded.
  const sought = openAccountId === null ? new Set<number>() : accountBranch(accounts.data ?? [], openAccountId);
  const espace = useEspaceActive().contexte?.espace;
  // Conditions that don't hold leave a falsy item, which `filter(Boolean)` drops before joining. A
  // custom report on accounts starting with 70, in version 2, gives "Montants en EUR · comptes
  // commençant par 70 · version 2" in a euro workspace. The currency hook sits inside the array
  // but runs at each render, as hooks must; don't move it behind a condition.
  const notes = [
    `Montants en ${useAccountingCurrency()}`,
    accountFilter && `comptes commençant par ${accountFilter}`,
    !systemDefinition && `version ${version}`,
  ];
  // The same data is rendered twice: on screen with the sought accounts unfolded, and in the print
  // sheet with "all", since nobody can unfold an account on paper.
  return (
    <section aria-label={name} className="flex flex-col gap-3">
      <p className="wrap-anywhere text-muted text-sm">{notes.filter(Boolean).join(" · ")}</p>
      <QueryView query={report} loading="Calcul du rapport">
        {(data) => (
          <>
            {renderReport(data, range, sought)}
            <PrintSheet>
              <h1 className="font-semibold text-xl">{espace?.nom}</h1>
              <p className="mb-4">
                {name} · {formatDateRange(range)} · {notes.filter(Boolean).join(" · ")}
              </p>
              {renderReport(data, range, "all")}
            </PrintSheet>
          </>
        )}
      </QueryView>
    </section>
  );
};

/**
 * `kind` decides which fields the report has, so each case can spread it into the matching view.
 * Only the trial balance needs the range, and only the general ledger folds.
 */
const renderReport = (report: AccountingReport, range: DateRange, unfolded: UnfoldedAccounts) => {
  switch (report.kind) {
    case "trial_balance":
      return <TrialBalanceView {...report} range={range} />;
    case "general_ledger":
      return <GeneralLedgerView {...report} unfolded={unfolded} />;
    case "income_statement":
      return <IncomeStatementView {...report} />;
    case "analytic_result":
      return <AnalyticResultView {...report} />;
  }
};

export default AccountingReportsPage;
