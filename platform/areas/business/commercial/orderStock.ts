import { Refusal } from "@platform/core/refusal";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import { articles } from "../articles/articleRecords";
import { warehouses } from "../inventaire/depots";
import { addMove, undoMove } from "../inventaire/moves";
import { quantityInWarehouse, roundQuantity, stockMoves } from "../inventaire/stock";
import type { Author } from "./history";
import { type StoredSale, sales } from "./sales";

/** Takes a confirmed order’s goods out of the stock, where sales are linked to the inventory. */
export const takeOutOfStock = (author: Author, order: StoredSale) => {
  const { own } = author;
  if (!isIntegrationActive(own, "salesToInventory")) return order;
  const stockMoveIds = order.lines.flatMap(({ articleId, quantity }) => {
    const article = own(articles).get(articleId);
    return article && article.articleType !== "service"
      ? withdraw(author, article, quantity, `Commande ${order.number}`)
      : [];
  });
  return own(sales).change(order.id, { stockMoveIds });
};

/** Cancels the moves that the order made, also when the link to the inventory has been switched off since. */
export const putBackInStock = ({ own, utilisateurId, date }: Author, sale: StoredSale) => {
  for (const id of sale.stockMoveIds) undoMove(own, own(stockMoves).require(id), { date, utilisateurId });
  return own(sales).change(sale.id, { stockMoveIds: [] });
};

/** An order names no warehouse: the oldest one gives what it has, then the next. Returns the ids of the moves. */
const withdraw = (
  { own, utilisateurId, date }: Author,
  article: { id: number; name: string },
  wanted: number,
  note: string,
) => {
  const moveIds: number[] = [];
  let missing = roundQuantity(wanted);
  for (const { depotId } of own(warehouses).where({ active: true })) {
    const quantity = Math.min(missing, quantityInWarehouse(own, article.id, depotId));
    if (quantity <= 0) continue;
    const move = { moveType: "out", produitId: article.id, quantity, fromWarehouseId: depotId, note } as const;
    moveIds.push(addMove(own, move, utilisateurId, date).inventoryMoveId);
    missing = roundQuantity(missing - quantity);
  }
  if (missing <= 0) return moveIds;
  const shortage = `Stock insuffisant : il manque ${missing.toLocaleString("fr-FR")} × « ${article.name} ».`;
  throw new Refusal(409, "invalidState", `${shortage} Enregistrez sa réception, puis confirmez la commande.`, {
    details: { produitId: article.id },
  });
};
