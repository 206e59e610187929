import type { ChartFormatter, ChartSeries } from "@/ui/dashboard/chartTypes";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";

type MonthlyActivityPanelProps<Month> = {
  description: string;
  months: readonly Month[];
  series: (Omit<ChartSeries, "data"> & { amountOf: (month: Month) => number })[];
  formatter: ChartFormatter;
};

export const MonthlyActivityPanel = <Month extends { label: string }>({
  description,
  months,
  series,
  formatter,
}: MonthlyActivityPanelProps<Month>) => (
  <OperationalChartPanel wide title="Activité mensuelle" description={description}>
    <OperationalAreaChart
      categories={months.map(({ label }) => label)}
      series={series.map(({ amountOf, ...look }) => ({ ...look, data: months.map(amountOf) }))}
      formatter={formatter}
    />
  </OperationalChartPanel>
);
