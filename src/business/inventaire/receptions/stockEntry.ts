import * as v from "valibot";
import { requiredId } from "@/core/records/inputs";
import { type InventoryProduct, movedQuantity, moveNote, type StockMoveRequest } from "../records/stock";

/** The values of the reception and transfer forms. A reception has no source. */
export type StockEntry = {
  /** Always null: the search holds the product, and looking one up is no unsaved work. Its errors stand here. */
  product: null;
  fromWarehouseId?: number | null;
  toWarehouseId?: number | null;
  quantity: number | null;
  note: string;
};

export type CheckedEntry<Product = InventoryProduct> = { product: Product; request: StockMoveRequest };

/** Stands for the product until the search has answered: as far as is known, it can be moved. */
export const awaited = { active: true, productType: "stockable" };
type Selectable = InventoryProduct | typeof awaited;

/** The schema of an entry, for the product that is selected. */
export type EntrySchema = <Product extends Selectable>(
  product: Product | null,
) => v.GenericSchema<StockEntry, CheckedEntry<Product>>;

const movableProduct = <Product extends Selectable>(
  product: Product | null,
  messages: Record<"missing" | "archived" | "service", string>,
) =>
  v.pipe(
    v.null(),
    v.rawTransform(({ addIssue, NEVER }) => {
      if (!product) addIssue({ message: messages.missing });
      return product ?? NEVER;
    }),
    v.check((selected) => selected.active === true, messages.archived),
    v.check((selected) => selected.productType !== "service", messages.service),
  );

const typedQuantity = (message: string) => v.pipe(v.nullable(v.number(), 0), movedQuantity(message));

export const receptionSchema: EntrySchema = (selected) =>
  v.pipe(
    v.object({
      product: movableProduct(selected, {
        missing: "Sélectionnez le produit réceptionné.",
        archived: "Un produit archivé ne peut pas recevoir de stock.",
        service: "Un service ne peut pas recevoir de stock.",
      }),
      toWarehouseId: requiredId("Sélectionnez le dépôt de réception."),
      quantity: typedQuantity("La quantité reçue doit être supérieure à zéro."),
      note: moveNote,
    }),
    v.transform(({ product, quantity, toWarehouseId, note }) => ({
      product,
      request: { moveType: "in", quantity, toWarehouseId, ...(note && { note }) } satisfies StockMoveRequest,
    })),
  );

export const transferSchema: EntrySchema = (selected) =>
  v.pipe(
    v.object({
      product: movableProduct(selected, {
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
    v.transform(({ product, quantity, fromWarehouseId, toWarehouseId, note }) => ({
      product,
      request: {
        moveType: "transfer",
        quantity,
        fromWarehouseId,
        toWarehouseId,
        ...(note && { note }),
      } satisfies StockMoveRequest,
    })),
  );
