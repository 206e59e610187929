import { seriesColors } from "@/ui/dashboard/chartColors";
import type { ChartFormatter } from "@/ui/dashboard/chartTypes";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";

type MonthlyActivityPanelProps<Month> = {
  description: string;
  months: readonly Month[];
  /** By the name of the series. */
  series: Record<string, (month: Month) => number>;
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
      series={Object.entries(series).map(([name, amountOf], index) => ({
        name,
        data: months.map(amountOf),
        color: seriesColors[index] ?? "currentColor",
      }))}
      formatter={formatter}
    />
  </OperationalChartPanel>
);
