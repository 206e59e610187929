import { Plus, Warehouse as WarehouseIcon } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { inventaireApi } from "../inventaireApi";
import type { Warehouse } from "../records/warehouse";
import { WarehouseCard } from "./WarehouseCard";
import { WarehouseModal } from "./WarehouseModal";

const InventoryWarehousesPage = () => {
  const may = useMay();
  const warehouses = useEspaceQuery(["inventaire", "depots"], inventaireApi.configurationWarehouses);

  const [dialog, setDialog] = useState<{ warehouse?: Warehouse } | null>(null);
  const archive = useAction(({ depotId }: Warehouse) => inventaireApi.archiveWarehouse(depotId), {
    confirm: ({ name }) => ({
      title: `Archiver le dépôt ${name} ?`,
      confirmButtonText: "Archiver le dépôt",
      danger: true,
    }),
    success: "Dépôt archivé.",
    failure: "Archivage du dépôt impossible.",
    invalidates: [["inventaire"]],
  });

  const newButton = may("inventaire.create") && (
    <Button look="main" icon={Plus} onClick={() => setDialog({})}>
      Nouveau dépôt
    </Button>
  );
  return (
    <PageHeader
      titre="Dépôts"
      infos="Organisez les lieux où vous stockez vos produits."
      isReadOnly={!may("inventaire.create")}
      action={newButton}
      actionApresMenu
    >
      <QueryView
        query={warehouses}
        loading="Chargement des dépôts"
        skeleton={<CardsSkeleton />}
        failure="Chargement des dépôts impossible."
        empty={
          <EmptyState
            icon={WarehouseIcon}
            isAllowed={may("inventaire.create")}
            titre="Aucun dépôt"
            text="Ajoutez un dépôt pour pouvoir enregistrer des mouvements de stock."
          />
        }
      >
        {(rows) => (
          <CardAccueilGrid>
            {rows.map((warehouse) => (
              <WarehouseCard
                key={warehouse.depotId}
                warehouse={warehouse}
                isBusy={archive.isPending}
                onEdit={() => setDialog({ warehouse })}
                onArchive={() => archive.run(warehouse)}
              />
            ))}
          </CardAccueilGrid>
        )}
      </QueryView>
      {dialog && <WarehouseModal warehouse={dialog.warehouse} onClose={() => setDialog(null)} />}
    </PageHeader>
  );
};

export default InventoryWarehousesPage;
