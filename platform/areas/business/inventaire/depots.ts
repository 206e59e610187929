import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import {
  type Warehouse,
  type WarehouseInput,
  type WarehouseProduct,
  warehouseInputSchema,
} from "@/business/inventaire/records/warehouse";
import { parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import { lieuRecords } from "../../workspace/lieux";
import { articles, categories } from "../articles/articleRecords";
import { mayChange, mayCreate, mayRead } from "./scopes";
import { stockOfWarehouse } from "./stock";

export type StoredWarehouse = WarehouseInput & { depotId: number; espaceId: number };
export const warehouses = collection<StoredWarehouse>()("warehouses", "depotId");

const notFound = "Ce dépôt n’existe pas.";

export const depots: Area = ({ get, post, patch }) => {
  get("/api/inventaire/depot", mayRead, ({ own, query }) =>
    own(warehouses)
      .where(query.includeArchived === "true" ? {} : { active: true })
      .map((warehouse) => toWarehouse(own, warehouse)),
  );

  get("/api/inventaire/depot/:id/produits", mayRead, ({ own, params, query }) => {
    const products = listProducts(own, own(warehouses).require(params.id, notFound));
    return searchRows(products, query.search ?? "", ({ name, sku, reference, barcode }) => [
      name,
      sku,
      reference,
      barcode,
    ]);
  });

  post("/api/inventaire/depot", mayCreate, ({ own, body }) =>
    toWarehouse(own, addWarehouse(own, parseInput(warehouseInputSchema, body))),
  );

  patch("/api/inventaire/depot/:id", mayChange, ({ own, params, body }) => {
    const before = own(warehouses).require(params.id, notFound);
    const input = parseInput(warehouseInputSchema, body);
    checkWarehouse(own, input, before);
    if (before.active && !input.active) requireEmpty(own, before);
    return toWarehouse(own, own(warehouses).change(before.depotId, input));
  });

  post("/api/inventaire/depot/:id/archive", mayChange, ({ own, params }) => {
    const warehouse = own(warehouses).require(params.id, notFound);
    requireEmpty(own, warehouse);
    return toWarehouse(own, own(warehouses).change(warehouse.depotId, { active: false }));
  });
};

export const addWarehouse = (own: Own, input: WarehouseInput) => {
  checkWarehouse(own, input);
  return own(warehouses).add(input);
};

/** Nothing leaves an archived warehouse, so its goods would be locked away. */
const requireEmpty = (own: Own, { depotId }: StoredWarehouse) => {
  if (stockOfWarehouse(own, depotId).size > 0)
    throw new Refusal(409, "invalidState", "Ce dépôt contient du stock : transférez-le d’abord vers un autre dépôt.");
};

/** A warehouse may stay at a place that has been archived since, but not move to one. */
const checkWarehouse = (own: Own, { code, lieuId }: WarehouseInput, before?: StoredWarehouse) => {
  if (lieuId !== before?.lieuId && !own(lieuRecords).find({ id: lieuId, archiveLe: null }))
    throw invalidField("lieuId", "Choisissez un lieu actif de votre espace.");
  if (code && code !== before?.code && own(warehouses).find({ code }))
    throw invalidField("code", "Un autre dépôt porte déjà ce code.");
};

const toWarehouse = (own: Own, { espaceId, ...warehouse }: StoredWarehouse): Warehouse => ({
  ...warehouse,
  address: own(lieuRecords).require(warehouse.lieuId).adresse,
  productCount: stockOfWarehouse(own, warehouse.depotId).size,
});

const listProducts = (own: Own, { depotId }: StoredWarehouse) =>
  [...stockOfWarehouse(own, depotId)]
    .map(([produitId, quantity]): WarehouseProduct => {
      const { name, sku, reference, barcode, categoryId } = own(articles).require(produitId);
      const categoryName = own(categories).get(categoryId)?.name ?? null;
      return {
        produitId,
        name,
        sku,
        reference,
        barcode,
        categoryName,
        quantity,
        reservedQuantity: 0,
        availableQuantity: quantity,
      };
    })
    .sort((one, other) => one.name.localeCompare(other.name, "fr"));
