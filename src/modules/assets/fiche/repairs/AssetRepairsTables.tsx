import { ArrowUp, Wrench } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { assetRepairTypeLabel, assetUpgradeTypeLabel } from "../../records/labels";
import { type AssetRepair, type AssetRepairPart, type AssetUpgrade, capitalizedAmountOf } from "../../records/repair";
import { costCell, dateCell, textCell } from "../../widgets/historyCells";

export const AssetRepairsTable = ({ repairs, currency }: { repairs: readonly AssetRepair[]; currency: string }) => {
  if (repairs.length === 0) {
    return (
      <EmptyState
        icon={Wrench}
        titre="Aucune réparation"
        text="Vous verrez ici les informations relatives à la réparation une fois celle-ci démarrée."
      />
    );
  }
  const columns: FtTableColumn<AssetRepair>[] = [
    { key: "issue", header: "Panne", render: ({ issue }) => textCell(issue) },
    {
      key: "solution",
      header: "Solution",
      isWide: true,
      label: "",
      fullWidth: true,
      render: ({ solution }) => textCell(solution, "Solution non renseignée"),
    },
    { key: "repairType", header: "Type", label: "", render: ({ repairType }) => assetRepairTypeLabel(repairType) },
    { key: "repairDate", header: "Date", label: "", render: ({ repairDate }) => dateCell(repairDate) },
    {
      key: "repairedBy",
      header: "Technicien",
      label: "",
      render: ({ repairedBy }) => textCell(repairedBy, "Technicien non renseigné"),
    },
    { key: "repairCost", header: "Coût", isNumber: true, render: ({ repairCost }) => costCell(repairCost, currency) },
    {
      key: "parts",
      header: "Pièces remplacées",
      fullWidth: true,
      render: ({ parts }) => (parts?.length ? <PartList parts={parts} currency={currency} /> : "-"),
    },
  ];
  return <FtTable rows={repairs} columns={columns} getRowKey={({ id }) => id} />;
};

const PartList = ({ parts, currency }: { parts: readonly AssetRepairPart[]; currency: string }) => (
  <ul>
    {parts.map(({ id, partName, newSerial, price }) => (
      <li key={id}>
        {textCell(partName)} · {textCell(newSerial, "sans série")} · {costCell(price, currency)}
      </li>
    ))}
  </ul>
);

export const AssetUpgradesTable = ({ upgrades, currency }: { upgrades: readonly AssetUpgrade[]; currency: string }) => {
  if (upgrades.length === 0)
    return <EmptyState icon={ArrowUp} titre="Aucun upgrade" text="Les upgrades et capitalisations apparaîtront ici." />;

  const columns: FtTableColumn<AssetUpgrade>[] = [
    { key: "title", header: "Titre", render: ({ title }) => textCell(title) },
    {
      key: "description",
      header: "Description",
      isWide: true,
      label: "",
      fullWidth: true,
      render: ({ description }) => textCell(description, "Capitalisation"),
    },
    { key: "upgradeType", header: "Type", label: "", render: ({ upgradeType }) => assetUpgradeTypeLabel(upgradeType) },
    { key: "upgradeDate", header: "Date", label: "", render: ({ upgradeDate }) => dateCell(upgradeDate) },
    { key: "upgradedBy", header: "Responsable", render: ({ upgradedBy }) => textCell(upgradedBy, "Interne") },
    {
      key: "upgradeCost",
      header: "Coût upgrade",
      isNumber: true,
      isKeyFigure: true,
      render: ({ upgradeCost }) => costCell(upgradeCost, currency),
    },
    {
      key: "capitalizedAmount",
      header: "Montant capitalisé",
      isNumber: true,
      render: (upgrade) => costCell(capitalizedAmountOf(upgrade), currency),
    },
  ];
  return <FtTable rows={upgrades} columns={columns} getRowKey={({ id }) => id} />;
};
