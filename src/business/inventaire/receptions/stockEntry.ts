import * as v from "valibot";
import { requiredId } from "@/core/records/inputs";
import { type InventoryProduct, movedQuantity, moveNote, type StockMoveRequest } from "../records/stock";

/** The values of the reception and transfer forms. A reception has no source. */
export type StockEntry = {
  product: InventoryProduct | null;
  fromWarehouseId?: number | null;
  toWarehouseId?: number | null;
  quantity: string;
  note: string;
};

export type CheckedEntry = { product: InventoryProduct; request: StockMoveRequest };

const movableProduct = (messages: Record<"missing" | "archived" | "service", string>) =>
  v.pipe(
    v.nullable(v.custom<InventoryProduct>(() => true)),
    v.rawTransform(({ dataset, addIssue, NEVER }) => {
      if (!dataset.value) addIssue({ message: messages.missing });
      return dataset.value ?? NEVER;
    }),
    v.check(({ active }) => active === true, messages.archived),
    v.check(({ productType }) => productType !== "service", messages.service),
  );

const typedQuantity = (message: string) => v.pipe(v.string(), v.transform(Number), movedQuantity(message));

export const receptionSchema: v.GenericSchema<StockEntry, CheckedEntry> = v.pipe(
  v.object({
    product: movableProduct({
      missing: "Sélectionnez le produit réceptionné.",
      archived: "Un produit archivé ne peut pas recevoir de stock.",
      service: "Un service ne peut pas recevoir de stock.",
    }),
    toWarehouseId: requiredId("Sélectionnez le dépôt de réception."),
    quantity: typedQuantity("La quantité reçue doit être supérieure à zéro."),
    note: moveNote,
  }),
  v.transform(
    ({ product, quantity, toWarehouseId, note }): CheckedEntry => ({
      product,
      request: { moveType: "in", quantity, toWarehouseId, ...(note && { note }) },
    }),
  ),
);

export const transferSchema: v.GenericSchema<StockEntry, CheckedEntry> = v.pipe(
  v.object({
    product: movableProduct({
      missing: "Sélectionnez le produit à transférer.",
      archived: "Un produit archivé ne peut pas être transféré.",
      service: "Un service ne peut pas être transféré en stock.",
    }),
    fromWarehouseId: requiredId("Sélectionnez le dépôt source."),
    toWarehouseId: requiredId("Sélectionnez le dépôt destination."),
    quantity: typedQuantity("La quantité transférée doit être supérieure à zéro."),
    note: moveNote,
  }),
  v.forward(
    v.check(
      ({ fromWarehouseId, toWarehouseId }) => fromWarehouseId !== toWarehouseId,
      "Le dépôt source et le dépôt destination doivent être différents.",
    ),
    ["toWarehouseId"],
  ),
  v.transform(
    ({ product, quantity, fromWarehouseId, toWarehouseId, note }): CheckedEntry => ({
      product,
      request: { moveType: "transfer", quantity, fromWarehouseId, toWarehouseId, ...(note && { note }) },
    }),
  ),
);
