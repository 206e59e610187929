import { ScanBarcode } from "lucide-react";
import { useReturnHere } from "@/core/navigation/useReturnHere";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { wordOf } from "@/core/values/words";
import { DetailList } from "@/ui/cards/DetailList";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { articleTypeWords } from "../../references/records/article";
import { formatStockQuantity } from "../formatQuantity";
import type { InventoryProduct } from "../records/stock";
import { productCode } from "./labels";

type ProductSummaryProps = { product: InventoryProduct | null; showsReserved?: boolean; linkLabel: string };

export const ProductSummary = ({ product, showsReserved = false, linkLabel }: ProductSummaryProps) => {
  const returnHere = useReturnHere();
  if (!product) {
    return (
      <EmptyState
        icon={ScanBarcode}
        titre="Aucun produit sélectionné"
        text="Scannez un code ou choisissez un produit dans la liste."
      />
    );
  }
  return (
    <div className="flex flex-col gap-4 tabular-nums">
      <p className="wrap-anywhere">
        <strong className="font-semibold">{product.name}</strong>{" "}
        <span className="text-muted">- {productCode(product)}</span>
      </p>
      <DetailList
        details={[
          ["Disponible", formatStockQuantity(product.availableQuantity)],
          ["Stock total", formatStockQuantity(product.quantity)],
          ...(showsReserved ? [["Réservé", formatStockQuantity(product.reservedQuantity)] as const] : []),
          ["Code-barres", product.barcode || "-"],
          ["Type", wordOf(articleTypeWords, product.productType)],
        ]}
      />
      <WorkspaceLink
        href={`/espace/produits/${product.produitId}?module=inventaire&${returnHere}`}
        className="btn-blanc self-start"
      >
        {linkLabel}
      </WorkspaceLink>
    </div>
  );
};
