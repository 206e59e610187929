import { PageHeader } from "@/ui/page/header/PageHeader";
import { ProductSummary } from "./ProductSummary";
import { StockEntryForm, WarehouseField } from "./StockEntryForm";
import { transferSchema } from "./stockEntry";
import { useStockEntry } from "./useStockEntry";

const InventoryTransferPage = () => {
  const entry = useStockEntry({
    schema: transferSchema,
    success: "Transfert de stock enregistré.",
    failure: "Transfert impossible.",
    needs: { warehouses: 2, otherwise: "Il faut au moins deux dépôts actifs pour faire un transfert." },
  });

  return (
    <PageHeader
      titre="Transferts de stock"
      infos="Déplacez des produits d’un dépôt à un autre et suivez vos transferts."
    >
      <div className="card">
        <StockEntryForm
          entry={entry}
          scanButton="inputAction"
          quantityLabel="Quantité transférée"
          notePlaceholder="Motif, référence interne, remarque"
          submitLabel="Enregistrer le transfert"
        >
          <WarehouseField
            entry={entry}
            name="fromWarehouseId"
            label="Dépôt source"
            placeholder="Sélectionner le dépôt source"
          />
          <WarehouseField
            entry={entry}
            name="toWarehouseId"
            label="Dépôt destination"
            placeholder="Sélectionner le dépôt destination"
          />
        </StockEntryForm>
      </div>
      <section aria-label="Produit sélectionné" className="card mt-4">
        <ProductSummary product={entry.search.selected} showsReserved linkLabel="Voir le détail" />
      </section>
    </PageHeader>
  );
};

export default InventoryTransferPage;
