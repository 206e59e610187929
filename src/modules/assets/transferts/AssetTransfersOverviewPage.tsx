import { ArrowLeftRight } from "lucide-react";
import { MetricCard } from "@/ui/dashboard/MetricCard";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { assetsApi } from "../assetsApi";
import type { OfAsset } from "../records/asset";
import type { AssetTransfer } from "../records/transfer";
import { assetColumn, dateCell, emailCell, openAssetColumn, textCell } from "../widgets/historyCells";
import { topDestinations } from "./topDestinations";

/** A card leaves out where the asset comes from: its own page has both. */
const columns: FtTableColumn<OfAsset<AssetTransfer>>[] = [
  assetColumn,
  { key: "from", header: "Depuis", isTableOnly: true, render: (row) => textCell(row.fromLocationName) },
  { key: "to", header: "Vers", render: (row) => textCell(row.toLocationName) },
  {
    key: "oldOwner",
    header: "Ancien propriétaire",
    isWide: true,
    isTableOnly: true,
    render: (row) => emailCell(row.fromOwnerEmail),
  },
  {
    key: "newOwner",
    header: "Nouveau propriétaire",
    label: "À",
    isWide: true,
    render: (row) => emailCell(row.toOwnerEmail),
  },
  { key: "date", header: "Date", label: "", render: (row) => dateCell(row.transferDate) },
  { key: "note", header: "Note", label: "", render: (row) => textCell(row.note) },
  openAssetColumn("transfers"),
];

const mostTransfers = 100;

const AssetTransfersOverviewPage = () => {
  const transfers = useEspaceQuery(["assets", "transfers"], () => assetsApi.transfers({ limit: mostTransfers }));
  return (
    <PageHeader
      titre="Transferts de biens"
      infos="Retrouvez les déplacements et changements d’affectation de vos biens."
    >
      <QueryView query={transfers} loading="Chargement des transferts" failure="Erreur de transferts invalide.">
        {(rows) => (
          <div className="flex flex-col gap-4">
            <div className="sm:max-w-sm">
              <MetricCard
                label={rows.length >= mostTransfers ? `${mostTransfers} derniers transferts` : "Transferts"}
                value={rows.length}
                hint="mouvements historisés"
                chart={rows.length > 0 ? { type: "bar", ...topDestinations(rows) } : undefined}
              />
            </div>
            {rows.length === 0 ? (
              <EmptyState
                icon={ArrowLeftRight}
                titre="Aucun transfert"
                text="Les changements de propriétaire ou emplacement seront listés ici."
              />
            ) : (
              <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />
            )}
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

export default AssetTransfersOverviewPage;
