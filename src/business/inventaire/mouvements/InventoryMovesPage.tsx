import { ArrowLeftRight, Ban } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatStockQuantity } from "../formatQuantity";
import { inventaireApi } from "../inventaireApi";
import { isCancellableMove, type StockMove } from "../records/stock";
import { MoveDate } from "./MoveDate";
import { MoveStatusBadge } from "./MoveStatusBadge";
import { formatInventoryText, moveTypeLabel, moveWarehouseText } from "./moveTexts";
import { useCancelMove } from "./useCancelMove";

const columns: FtTableColumn<StockMove>[] = [
  {
    key: "type",
    header: "Type",
    label: "",
    isDetail: true,
    render: (move) => <StatusBadge>{moveTypeLabel(move)}</StatusBadge>,
  },
  {
    key: "product",
    header: "Produit",
    label: "",
    isName: true,
    render: ({ productName }) => <b className="font-semibold">{formatInventoryText(productName)}</b>,
  },
  { key: "warehouse", header: "Dépôt", label: "", render: moveWarehouseText },
  {
    key: "quantity",
    header: "Quantité",
    label: "",
    isNumber: true,
    render: ({ quantity }) => formatStockQuantity(quantity),
  },
  { key: "status", header: "Statut", render: (move) => <MoveStatusBadge move={move} /> },
  { key: "date", header: "Date", label: "", render: (move) => <MoveDate move={move} /> },
];

const InventoryMovesPage = () => {
  const router = useWorkspaceRouter();
  const moves = useEspaceQuery(["inventaire", "mouvements"], inventaireApi.movements);
  const cancel = useCancelMove();
  const may = useMay();

  const actions: FtTableColumn<StockMove> = {
    key: "actions",
    header: "Actions",
    render: (move) =>
      isCancellableMove(move) ? (
        <Button
          look="quiet"
          icon={Ban}
          className="text-danger"
          busy={cancel.isPendingFor(move.inventoryMoveId)}
          onClick={() => cancel.run(move)}
        >
          Annuler
        </Button>
      ) : (
        "-"
      ),
  };
  return (
    <PageHeader
      titre="Mouvements de stock"
      infos="Retrouvez les entrées, sorties, transferts et corrections de vos stocks."
    >
      <InlineAlert error={cancel.error} className="sticky top-2 z-10 mb-3" />
      <QueryView
        query={moves}
        loading="Chargement des mouvements"
        failure="Chargement impossible."
        empty={
          <EmptyState
            icon={ArrowLeftRight}
            titre="Aucun mouvement"
            text="Les réceptions et autres mouvements de stock apparaîtront ici."
          />
        }
      >
        {(rows) => (
          <FtTable
            // In a card, the date stands beside the badges, and the warehouses after it.
            className="[&_td:nth-child(3)]:order-4"
            rows={rows}
            columns={may("inventaire.update") ? [...columns, actions] : columns}
            getRowKey={({ inventoryMoveId }) => inventoryMoveId}
            onRowClick={({ inventoryMoveId }) => router.push(`/espace/inventaire/mouvements/${inventoryMoveId}`)}
          />
        )}
      </QueryView>
    </PageHeader>
  );
};

export default InventoryMovesPage;
