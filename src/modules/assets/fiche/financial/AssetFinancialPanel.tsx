/*
 * Lays out the financial view of an asset: its current figures, a technical health card and three
 * history tables. The figures come from one financialFigures call and the tables from the lists of
 * the bundle. Values that both cards show are built once, so the two cannot disagree.
 */
import type { ReactNode } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { DetailList } from "@/ui/cards/DetailList";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatAssetDate } from "../../formatAssetDate";
import type { AssetBundle } from "../../records/bundle";
import { assetConditionLabel, assetDepreciationMethodLabel } from "../../records/labels";
import { financialFigures } from "../assetFigures";
import {
  depreciationColumns,
  financialHistoryColumns,
  formatHealthScore,
  healthHistoryColumns,
} from "./financialColumns";

type AssetFinancialPanelProps = { bundle: AssetBundle; currency: string; action: ReactNode };

export const AssetFinancialPanel = ({ bundle, currency, action }: AssetFinancialPanelProps) => {
  // The lists may be left out of the bundle; the defaults cover undefined, not null.
  const { asset, depreciationEntries = [], financialHistory = [], healthHistory = [] } = bundle;
  // Amounts that have no counterpart on the asset, such as the repair costs, read 0 when there is
  // no summary.
  const figures = financialFigures(bundle);
  const money = (amount: number) => formatAccountingAmount(amount, currency);
  // The const assertion keeps this a pair of label and value; without it the type would be a plain
  // array of strings, with no fixed length. The pairs below that both cards share follow the same
  // pattern.
  const health = ["Health score", formatHealthScore(figures.healthScore)] as const;
  const condition = ["État matériel", assetConditionLabel(figures.conditionStatus)] as const;
  const method = ["Amortissement", assetDepreciationMethodLabel(figures.depreciationMethod)] as const;
  const residualValue = ["Valeur résiduelle", money(figures.residualValue)] as const;
  // Only a loss turns red; a result of exactly 0 keeps the normal colour.
  const profitLoss = (
    <strong className={`font-semibold ${figures.profitLoss < 0 ? "text-danger" : ""}`}>
      {money(figures.profitLoss)}
    </strong>
  );

  // Each slice keeps the head of its list, 12, 10 or 8 rows, in the order received: nothing is
  // sorted here, so the newest entries show only if they come first. For the source of the value,
  // anything but "manual_override", a missing source included, reads "Calcul ERP". An unknown
  // useful life shows a dash before the unit.
  return (
    <div className="flex flex-col gap-6 tabular-nums">
      <SectionHeader mode="card" titre="Financier ERP" infos="Informations financières de l’asset" action={action}>
        <DetailList
          details={[
            ["Valeur actuelle", money(figures.currentValue)],
            ["Valeur calculée", money(figures.calculatedValue)],
            residualValue,
            ["Amortissement cumulé", money(figures.accumulatedDepreciation)],
            ["TCO", money(figures.tco)],
            health,
            ["Réparations", money(figures.repairCosts)],
            ["Maintenances", money(figures.maintenanceCosts)],
            ["Upgrades capitalisés", money(figures.capitalizedUpgrades)],
            ["Prix vente", money(figures.salePrice)],
            ["Profit / perte", profitLoss],
            ["Source valeur", figures.currentValueSource === "manual_override" ? "Override audité" : "Calcul ERP"],
            condition,
            method,
          ]}
        />
      </SectionHeader>
      <HistorySection
        titre="Lignes d’amortissement"
        infos="Historique des amortissements de l’asset"
        rows={depreciationEntries.slice(0, 12)}
        columns={depreciationColumns(currency)}
        empty="Aucune ligne d’amortissement générée."
      />
      <SectionHeader mode="card" titre="Santé technique" infos="Évolution du health score de l’asset">
        <DetailList
          details={[
            health,
            condition,
            method,
            ["Durée de vie", `${figures.usefulLifeMonths ?? "-"} mois`],
            residualValue,
            ["Dernier calcul", formatAssetDate(asset.lastFinancialCalculationAt)],
          ]}
        />
      </SectionHeader>
      <HistorySection
        titre="Historique financier"
        infos="Historique des mouvements financiers de l’asset"
        rows={financialHistory.slice(0, 10)}
        columns={financialHistoryColumns(currency)}
        empty="Aucun historique financier."
      />
      <HistorySection
        titre="Historique health score"
        infos="Historique des calculs de santé de l’asset"
        rows={healthHistory.slice(0, 8)}
        columns={healthHistoryColumns}
        empty="Aucun calcul de santé historisé."
      />
    </div>
  );
};

/**
 * The shared Row type ties the columns to the rows, so the columns of one history cannot be paired
 * with the entries of another.
 */
type HistorySectionProps<Row> = {
  titre: string;
  infos: string;
  rows: Row[];
  columns: FtTableColumn<Row>[];
  empty: string;
};

/**
 * Rows need an id that is unique in their list, since it serves as the row key. The props not
 * named here, title and description, go on to the section header. With no rows, the sentence in
 * empty takes the place of the table.
 */
const HistorySection = <Row extends { id: number }>({ rows, columns, empty, ...header }: HistorySectionProps<Row>) => (
  <section className="flex flex-col gap-3">
    <SectionHeader {...header}>
      {rows.length > 0 ? (
        <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />
      ) : (
        <p className="card text-muted">{empty}</p>
      )}
    </SectionHeader>
  </section>
);
