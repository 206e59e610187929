import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ProductSummary } from "./ProductSummary";
import { StockEntryForm, WarehouseField } from "./StockEntryForm";
import { transferSchema } from "./stockEntry";
import { useStockEntry } from "./useStockEntry";

const InventoryTransferPage = () => {
  const entry = useStockEntry({
    schema: transferSchema,
    success: "Transfert de stock enregistré.",
    describeLast: (goods) => `Transfert de ${goods} enregistré.`,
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
      <div className="mt-4">
        <SectionHeader mode="card" titre="Produit sélectionné" infos="">
          <ProductSummary product={entry.search.selected} showsReserved linkLabel="Voir le détail" />
        </SectionHeader>
      </div>
    </PageHeader>
  );
};

export default InventoryTransferPage;
