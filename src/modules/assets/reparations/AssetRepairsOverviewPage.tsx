import { Wrench } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { MetricCard, type MetricChart } from "@/ui/dashboard/MetricCard";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { assetsApi } from "../assetsApi";
import type { OfAsset } from "../records/asset";
import { assetRepairTypeLabel } from "../records/labels";
import type { AssetRepair } from "../records/repair";
import { assetRepairTypeWords } from "../records/words";
import { assetColumn, costCell, dateCell, openAssetColumn, textCell } from "../widgets/historyCells";
import { type RepairFigure, repairFigures } from "./repairFigures";

const mostRepairs = 80;

const AssetRepairsOverviewPage = () => {
  const repairs = useEspaceQuery(["assets", "repairs"], () => assetsApi.repairs({ limit: mostRepairs }));
  const currency = useAccountingCurrency();
  return (
    <PageHeader titre="Réparations" infos="Retrouvez les interventions effectuées sur vos biens.">
      <QueryView query={repairs} loading="Chargement des réparations" failure="Erreur de réparations invalide.">
        {(rows) => (
          <div className="@container flex flex-col gap-4">
            <RepairMetrics repairs={rows} currency={currency} />
            <RepairList repairs={rows} currency={currency} />
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

export default AssetRepairsOverviewPage;

type RepairsProps = { repairs: OfAsset<AssetRepair>[]; currency: string };

const chartOf = ({ byType }: RepairFigure): MetricChart => ({
  type: "bar",
  categories: Object.values(assetRepairTypeWords),
  values: byType,
});

/** Where it is narrow the two counts share a row, and the amount has its own. */
const RepairMetrics = ({ repairs, currency }: RepairsProps) => {
  const { count, cost, parts } = repairFigures(repairs);
  // A full answer may leave out older ones.
  const isCut = repairs.length >= mostRepairs;
  return (
    <div className="grid grid-flow-dense @4xl:grid-cols-3 grid-cols-2 gap-2 @max-4xl:*:nth-2:col-span-full sm:gap-4">
      <MetricCard
        label={isCut ? `${mostRepairs} dernières réparations` : "Réparations"}
        value={count.total}
        hint="interventions historisées"
        chart={chartOf(count)}
      />
      <MetricCard
        label={isCut ? "Coût de ces réparations" : "Coût total"}
        value={formatAccountingAmount(cost.total, currency)}
        hint="réparations"
        chart={chartOf(cost)}
      />
      <MetricCard
        label="Pièces remplacées"
        value={parts.total}
        hint={isCut ? "dans ces réparations" : "composants suivis"}
        chart={chartOf(parts)}
      />
    </div>
  );
};

const RepairList = ({ repairs, currency }: RepairsProps) => {
  if (repairs.length === 0) {
    return (
      <EmptyState
        icon={Wrench}
        titre="Aucune réparation"
        text="Les réparations créées depuis les fiches assets seront listées ici."
      />
    );
  }
  const columns: FtTableColumn<OfAsset<AssetRepair>>[] = [
    assetColumn,
    { key: "type", header: "Type", isTableOnly: true, render: ({ repairType }) => assetRepairTypeLabel(repairType) },
    { key: "issue", header: "Panne", label: "", render: ({ issue }) => textCell(issue) },
    {
      key: "solution",
      header: "Solution",
      isWide: true,
      isTableOnly: true,
      render: ({ solution }) => textCell(solution),
    },
    { key: "technician", header: "Technicien", isTableOnly: true, render: ({ repairedBy }) => textCell(repairedBy) },
    { key: "date", header: "Date", label: "", render: ({ repairDate }) => dateCell(repairDate) },
    {
      key: "cost",
      header: "Coût",
      label: "",
      isNumber: true,
      isKeyFigure: true,
      render: (row) => costCell(row.repairCost, currency),
    },
    { key: "parts", header: "Pièces", isNumber: true, isTableOnly: true, render: ({ parts }) => parts?.length ?? 0 },
    openAssetColumn("repairs"),
  ];
  return <FtTable rows={repairs} columns={columns} getRowKey={({ id }) => id} />;
};
