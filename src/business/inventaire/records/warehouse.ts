import * as v from "valibot";
import { optionalText, requiredId, requiredText } from "@/core/records/inputs";
import type { Quantity } from "./stock";

export type Warehouse = {
  depotId: number;
  name: string;
  code: string | null;
  lieuId: number;
  address: string | null;
  /** False once archived. */
  active: boolean;
  productCount: number;
};

/** The body that creates or changes a warehouse: the form and the platform check it with this same schema. */
export const warehouseInputSchema = v.object({
  name: requiredText(180),
  code: optionalText(64),
  lieuId: requiredId("Sélectionnez le lieu physique du dépôt."),
  active: v.boolean(),
});
export type WarehouseInput = v.InferOutput<typeof warehouseInputSchema>;

/** A product and its quantities in one warehouse. */
export type WarehouseProduct = {
  produitId: number;
  name: string;
  sku: string;
  reference: string | null;
  barcode: string | null;
  categoryName: string | null;
  quantity: Quantity;
  reservedQuantity: Quantity;
  availableQuantity: Quantity;
};
