import { ArrowLeft, Ban, SearchX } from "lucide-react";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { isNotFound } from "@/core/records/apiErrors";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { formatStockQuantity } from "../formatQuantity";
import { inventaireApi } from "../inventaireApi";
import { isCancellableMove, type StockMove } from "../records/stock";
import { InventoryAuditPanel } from "./InventoryAuditPanel";
import { MoveDate } from "./MoveDate";
import { MoveStatusBadge } from "./MoveStatusBadge";
import { formatInventoryText, moveTypeLabel } from "./moveTexts";
import { useCancelMove } from "./useCancelMove";

const asMove = {
  titre: "Mouvement de stock",
  infos: "Retrouvez les produits, les quantités et les dépôts concernés par ce mouvement.",
  listHref: "/espace/inventaire/mouvements",
};
const asAdjustment = {
  titre: "Ajustement de stock",
  infos: "Consultez les produits concernés et les corrections de quantité enregistrées.",
  listHref: "/espace/inventaire/ajustements",
};

const InventoryMoveDetailPage = () => {
  const { listHref, ...header } = useWorkspacePathname().includes("/inventaire/ajustements/") ? asAdjustment : asMove;
  const id = useRouteId();
  const query = useEspaceQuery(["inventaire", "mouvements", id], id ? () => inventaireApi.move(id) : null);
  const cancel = useCancelMove();
  const may = useMay();

  if (!id || isNotFound(query.error)) {
    return (
      <PageHeader {...header}>
        <EmptyState icon={SearchX} titre="Mouvement introuvable" text="Le mouvement demandé n’est plus disponible." />
      </PageHeader>
    );
  }
  return (
    <PageHeader {...header}>
      <QueryView
        query={query}
        loading="Chargement du mouvement"
        skeleton={<CardsSkeleton cards={1} />}
        failure="Chargement impossible."
      >
        {(move) => (
          <div className="flex flex-col gap-4">
            <div className="flex justify-between gap-2">
              <WorkspaceLink href={listHref} className="btn-blanc">
                <ArrowLeft size={20} strokeWidth={1.75} aria-hidden />
                Retour
              </WorkspaceLink>
              {may("inventaire.update") && isCancellableMove(move) && (
                <Button icon={Ban} className="text-danger" busy={cancel.isPending} onClick={() => cancel.run(move)}>
                  Annuler
                </Button>
              )}
            </div>
            <InlineAlert error={cancel.error} />
            <MoveSummary move={move} />
            <InventoryAuditPanel
              entityType="inventory_move"
              entityId={move.inventoryMoveId}
              title="Audit du mouvement"
            />
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

const MoveSummary = ({ move }: { move: StockMove }) => (
  <section className="card flex flex-col gap-3">
    <h2 className="wrap-anywhere font-semibold text-lg">{formatInventoryText(move.productName)}</h2>
    <DetailList
      details={[
        [
          "Type",
          <>
            {moveTypeLabel(move)}
            <p className="text-muted text-sm">{formatInventoryText(move.note)}</p>
          </>,
        ],
        ["Quantité", formatStockQuantity(move.quantity)],
        ["Depuis", formatInventoryText(move.fromWarehouseName)],
        ["Vers", formatInventoryText(move.toWarehouseName)],
        [
          "Statut",
          <>
            <MoveStatusBadge move={move} />
            <p className="text-muted text-sm">
              <MoveDate move={move} />
            </p>
          </>,
        ],
      ]}
    />
  </section>
);

export default InventoryMoveDetailPage;
