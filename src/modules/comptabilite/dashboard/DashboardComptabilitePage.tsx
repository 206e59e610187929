import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { formatDashboardCount } from "@/ui/format";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useAccountingDashboard, useAccountingSettings } from "../accountingQueries";
import { useCurrentFiscalYear } from "../frame/useCurrentFiscalYear";
import type { AccountingDashboard } from "../records/dashboard";
import { yearsOf } from "../records/period";
import type { AccountingCapability } from "../records/settings";
import { dashboardFigures } from "./dashboardFigures";

/** Also shown among the workspace’s dashboards, outside the accounting frame. Both places guard the module. */
const DashboardComptabilitePage = () => {
  const currency = useAccountingCurrency();
  const settings = useAccountingSettings();
  const dashboard = useAccountingDashboard();
  const year = useCurrentFiscalYear();
  if (dashboard.data && dashboard.data.baseCurrency !== currency)
    throw new Error("La devise du dashboard comptable ne correspond pas à l’espace.");

  const both = {
    data:
      settings.data && dashboard.data && year
        ? { dashboard: dashboard.data, enabled: settings.data.enabledCapabilities, years: yearsOf(year) }
        : undefined,
    error: dashboard.error ?? settings.error,
    isFetching: dashboard.isFetching || settings.isFetching,
    refetch: () => Promise.all([dashboard.refetch(), settings.refetch()]),
  };
  return (
    <PageHeader
      titre="Tableau de bord comptable"
      infos="Suivez votre résultat, votre trésorerie et les points comptables à vérifier."
    >
      <DashboardView name="Comptabilité" query={both}>
        {(data) => <DashboardBody {...data} />}
      </DashboardView>
    </PageHeader>
  );
};

type DashboardBodyProps = { dashboard: AccountingDashboard; enabled: readonly AccountingCapability[]; years: string };

const DashboardBody = ({ dashboard, enabled, years }: DashboardBodyProps) => {
  const { hasModule } = useEntitlements();
  const amount = (value: number) => formatAccountingAmount(value, dashboard.baseCurrency);
  const { metrics, performance, exposure, controls } = dashboardFigures(dashboard, enabled, years, amount);
  return (
    <>
      <OperationalMetrics metrics={metrics} />
      {hasModule("inventaire") && (
        <p className="text-muted text-sm">
          Le résultat compte un achat en entier une fois que sa facture est en comptabilité : la valeur du stock qui
          vous reste n’en est déduite qu’une fois sa variation saisie, aux comptes 370 et 603.
        </p>
      )}
      <OperationalDashboardGrid>
        <OperationalChartPanel title="Performance financière" description={`Résultat de l’exercice ${years}.`}>
          <OperationalBarChart horizontal name="Montant" points={performance} formatter={amount} />
        </OperationalChartPanel>
        {exposure.length > 0 && (
          <OperationalChartPanel title="Exposition financière" description="Soldes à ce jour.">
            <OperationalBarChart horizontal name="Solde" points={exposure} formatter={amount} />
          </OperationalChartPanel>
        )}
        {controls.length > 0 && (
          <OperationalChartPanel
            wide
            title="Contrôles en attente"
            description="Travaux nécessitant une validation ou une action."
          >
            <OperationalDonutChart points={controls} formatter={formatDashboardCount} />
          </OperationalChartPanel>
        )}
      </OperationalDashboardGrid>
    </>
  );
};

export default DashboardComptabilitePage;
