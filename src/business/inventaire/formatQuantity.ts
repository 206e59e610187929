import { formatNumber } from "@/ui/format";
import type { Quantity } from "./records/stock";

/** A stock figure that isn't a number stops the page rather than show as "NaN". */
export const formatQuantity = (quantity: Quantity) => {
  if (!Number.isFinite(Number(quantity))) throw new Error("montant_stock_inventaire_invalide");
  return formatNumber(Number(quantity));
};

/** For moves and product summaries, where a figure that isn't a number reads as 0. */
export const formatStockQuantity = (quantity: Quantity) =>
  Number.isFinite(Number(quantity)) ? formatQuantity(quantity) : "0";
