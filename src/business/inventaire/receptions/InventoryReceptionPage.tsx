import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ProductSummary } from "./ProductSummary";
import { StockEntryForm, WarehouseField } from "./StockEntryForm";
import { receptionSchema } from "./stockEntry";
import { useStockEntry } from "./useStockEntry";

const InventoryReceptionPage = () => {
  const entry = useStockEntry({
    schema: receptionSchema,
    success: "Réception de stock enregistrée.",
    describeLast: (goods) => `Réception de ${goods} enregistrée.`,
    failure: "Réception impossible.",
    needs: { warehouses: 1, otherwise: "Aucun dépôt actif n’est disponible pour la réception." },
    keepsWarehouse: true,
  });

  const billHint = useEntitlements().hasModule("comptabilite")
    ? " La facture du fournisseur se saisit à part, en comptabilité."
    : "";

  return (
    <PageHeader
      titre="Réception de stock"
      infos={`Enregistrez les produits reçus dans un dépôt, avec leur code-barres si vous le souhaitez.${billHint}`}
    >
      <div className="@container">
        <div className="grid grid-cols-1 items-start gap-4 @4xl:grid-cols-[minmax(0,3fr)_minmax(0,2fr)]">
          <SectionHeader
            mode="card"
            titre="Réception"
            infos="Scannez un code ou recherchez un produit, puis sélectionnez le dépôt."
          >
            <StockEntryForm
              entry={entry}
              scanButton="labelAction"
              quantityLabel="Quantité reçue"
              notePlaceholder="Bon de réception, fournisseur, remarque"
              submitLabel="Enregistrer la réception"
              correctionLabel="Une erreur ? Annulez-la dans les mouvements."
            >
              <WarehouseField
                entry={entry}
                name="toWarehouseId"
                label="Dépôt de réception"
                placeholder="Sélectionner le dépôt"
              />
            </StockEntryForm>
          </SectionHeader>
          <SectionHeader mode="card" titre="Produit sélectionné" infos="">
            <ProductSummary product={entry.search.selected} linkLabel="Ouvrir le produit" />
          </SectionHeader>
        </div>
      </div>
    </PageHeader>
  );
};

export default InventoryReceptionPage;
