import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import type { StockMove } from "@/business/inventaire/records/stock";

/** A quantity that leaves a warehouse, enters one, or both. Stock is never stored: it is the sum of the valid moves. */
export type StoredMove = {
  inventoryMoveId: number;
  espaceId: number;
  produitId: number;
  moveType: StockMove["moveType"];
  /** Negative only for an adjustment that lowers the stock of `toWarehouseId`. */
  quantity: number;
  fromWarehouseId: number | null;
  toWarehouseId: number | null;
  note: string | null;
  recorded: MoveEvent;
  cancelled: MoveEvent | null;
};
export const stockMoves = collection<StoredMove>()("stockMoves", "inventoryMoveId");

/** `utilisateurId` is null for what the platform does by itself. */
export type MoveEvent = { date: string; utilisateurId: number | null };

/** To the thousandth, so that 0.1 + 0.2 - 0.3 leaves nothing in stock. */
export const roundQuantity = (quantity: number) => Math.round(quantity * 1000) / 1000;

/** The quantity of each product that a warehouse holds, by the product's id. */
export const stockOfWarehouse = (own: Own, depotId: number) =>
  sumByProduct(own(stockMoves).where({ cancelled: null }), (id) => id === depotId);

/** The quantity of each product in all warehouses together, by the product's id. */
export const totalStock = (own: Own) => sumByProduct(own(stockMoves).where({ cancelled: null }), (id) => id !== null);

export const quantityInWarehouse = (own: Own, produitId: number, depotId: number) =>
  sumByProduct(own(stockMoves).where({ produitId, cancelled: null }), (id) => id === depotId).get(produitId) ?? 0;

const sumByProduct = (moves: StoredMove[], isCounted: (depotId: number | null) => boolean) => {
  const stock = new Map<number, number>();
  for (const { produitId, quantity, fromWarehouseId, toWarehouseId } of moves) {
    const change = (isCounted(toWarehouseId) ? quantity : 0) - (isCounted(fromWarehouseId) ? quantity : 0);
    stock.set(produitId, roundQuantity((stock.get(produitId) ?? 0) + change));
  }
  return new Map([...stock].filter(([, quantity]) => quantity !== 0));
};
