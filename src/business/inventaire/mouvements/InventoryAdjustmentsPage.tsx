import { Diff } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatStockQuantity } from "../formatQuantity";
import { inventaireApi } from "../inventaireApi";
import { receptionCorrection, type StockMove } from "../records/stock";
import { MoveDate } from "./MoveDate";
import { MoveStatusBadge } from "./MoveStatusBadge";

const columns: FtTableColumn<StockMove>[] = [
  { key: "product", header: "Produit", render: ({ productName }) => productName },
  { key: "warehouse", header: "Dépôt", label: "", render: ({ toWarehouseName }) => toWarehouseName },
  {
    key: "quantity",
    header: "Quantité ajustée",
    label: "",
    isNumber: true,
    render: ({ quantity }) => formatStockQuantity(quantity),
  },
  { key: "status", header: "Statut", render: (move) => <MoveStatusBadge move={move} /> },
  { key: "date", header: "Date", label: "", render: (move) => <MoveDate move={move} /> },
];

const InventoryAdjustmentsPage = () => {
  const router = useWorkspaceRouter();
  const adjustments = useEspaceQuery(["inventaire", "ajustements"], inventaireApi.adjustments);

  return (
    <PageHeader titre="Ajustements de stock" infos="Retrouvez les corrections apportées aux quantités en stock.">
      <QueryView
        query={adjustments}
        loading="Chargement des ajustements"
        failure="Chargement impossible."
        empty={
          <EmptyState
            icon={Diff}
            titre="Aucun ajustement"
            text={`Une quantité reçue est fausse ? ${receptionCorrection}`}
            action={
              <>
                <WorkspaceLink href="/espace/inventaire/receptions" className="btn-principal">
                  Réceptionner
                </WorkspaceLink>
                <WorkspaceLink href="/espace/inventaire/mouvements" className="btn-blanc">
                  Voir les mouvements
                </WorkspaceLink>
              </>
            }
          />
        }
      >
        {(rows) => (
          <FtTable
            rows={rows}
            columns={columns}
            getRowKey={({ inventoryMoveId }) => inventoryMoveId}
            onRowClick={({ inventoryMoveId }) => router.push(`/espace/inventaire/ajustements/${inventoryMoveId}`)}
          />
        )}
      </QueryView>
    </PageHeader>
  );
};

export default InventoryAdjustmentsPage;
