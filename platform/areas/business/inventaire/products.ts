/*
 * Lists and shows products with their stock, for readers of the inventory. Both routes join an
 * article with its total over all warehouses, worked out from the moves at each request.
 */
import type { Area } from "@platform/core/area";
import type { InventoryProduct } from "@/business/inventaire/records/stock";
import { articles, requireArticle, type StoredArticle } from "../articles/articleRecords";
import { searchArticles } from "../articles/articles";
import { mayRead } from "./scopes";
import { totalStock } from "./stock";

export const products: Area = ({ get }) => {
  // Archived products and services too: the page that scans one says why it can't be moved.
  get("/api/inventaire/produits", mayRead, ({ own, query }) => {
    // Summed once for the whole list; doing it per article would go through all the moves again
    // each time.
    const stock = totalStock(own);
    return searchArticles(own, own(articles).all(), query.search).map((article) => toProduct(article, stock));
  });

  get("/api/inventaire/produits/:id", mayRead, ({ own, params }) => ({
    product: toProduct(requireArticle(own, params.id), totalStock(own)),
  }));
};

const toProduct = (article: StoredArticle, stock: Map<number, number>): InventoryProduct => {
  const { id: produitId, name, sku, reference, barcode, articleType: productType, active } = article;
  // totalStock leaves out products whose sum is zero, so an absent entry means none in stock.
  const quantity = stock.get(produitId) ?? 0;
  // Nothing is reserved here, so all that is held counts as available.
  const quantities = { quantity, reservedQuantity: 0, availableQuantity: quantity };
  return { produitId, name, sku, reference, barcode, productType, active, ...quantities };
};
