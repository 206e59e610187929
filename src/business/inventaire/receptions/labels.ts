import type { InventoryProduct } from "../records/stock";
import type { Warehouse } from "../records/warehouse";

export const productCode = ({ produitId, reference, sku }: InventoryProduct) => reference || sku || `#${produitId}`;

export const productOptionLabel = (product: InventoryProduct) => `${product.name} - ${productCode(product)}`;

/** The search text that finds this product again. */
export const productScanText = ({ barcode, reference, sku, name }: InventoryProduct) =>
  barcode || reference || sku || name;

export const warehouseOptionLabel = ({ name, code }: Warehouse) => (code ? `${name} (${code})` : name);
