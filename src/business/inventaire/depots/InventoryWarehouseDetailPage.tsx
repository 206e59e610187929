import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { inventaireApi } from "../inventaireApi";
import { WarehouseStock } from "./WarehouseStock";

const loadTexts = { loading: "Chargement du dépôt", failure: "Chargement des produits du dépôt impossible." };
const notFound = new Error("Ce dépôt n’existe pas.");

const InventoryWarehouseDetailPage = () => {
  const id = useRouteId();
  const warehouses = useEspaceQuery(["inventaire", "depots"], inventaireApi.configurationWarehouses);
  const products = useEspaceQuery(
    ["inventaire", "depots", id, "produits"],
    id ? () => inventaireApi.warehouseProducts(id) : null,
  );
  const warehouse = warehouses.data?.find(({ depotId }) => depotId === id);

  return (
    <PageHeader
      titre={warehouse?.name ?? "Dépôt"}
      infos="Consultez les produits et les quantités disponibles dans ce dépôt."
      action={
        <WorkspaceLink href="/espace/inventaire/depots" className="btn-blanc">
          Retour
        </WorkspaceLink>
      }
    >
      {warehouse ? (
        <QueryView query={products} {...loadTexts}>
          {(rows) => <WarehouseStock products={rows} />}
        </QueryView>
      ) : (
        <QueryView query={warehouses} {...loadTexts}>
          {() => <ErrorPage mode="banner" title="Dépôt introuvable" error={notFound} showRetry={false} />}
        </QueryView>
      )}
    </PageHeader>
  );
};

export default InventoryWarehouseDetailPage;
