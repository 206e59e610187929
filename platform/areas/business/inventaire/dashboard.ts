import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { inDays } from "@platform/core/time";
import { roundMoney } from "@/business/commercial/records/totals";
import type { InventoryDashboard } from "@/business/inventaire/records/stock";
import { sumAmounts } from "@/core/values/amounts";
import { articles, categories, type StoredArticle } from "../articles/articleRecords";
import { mayRead } from "./scopes";
import { roundQuantity, stockMoves, totalStock } from "./stock";

type Good = StoredArticle & { quantity: number };

const mainCategoryCount = 6;

export const dashboard: Area = ({ get }) => {
  get("/api/inventaire/dashboard", mayRead, ({ own, espace }): InventoryDashboard => {
    const goods = listGoods(own);
    const low = goods.filter(({ active, quantity, minStock }) => active && (quantity === 0 || quantity < minStock));
    const stock = roundQuantity(goods.reduce((sum, { quantity }) => sum + quantity, 0));
    const weekAgo = inDays(-7);
    return {
      products: goods.length,
      stock,
      reservedStock: 0,
      availableStock: stock,
      lowStock: low.length,
      outOfStock: low.filter(({ quantity }) => quantity === 0).length,
      recentMoves: own(stockMoves).where(({ recorded, cancelled }) => !cancelled && recorded.date >= weekAgo).length,
      valuation: valueAtCost(goods),
      currency: espace.devise,
      categories: mainCategories(own, goods),
      alerts: low
        .toSorted((one, other) => one.quantity - other.quantity)
        .map(({ id, name, sku, quantity, minStock }) => ({ produitId: id, name, sku, quantity, minStock })),
    };
  });
};

/** An archived product counts for as long as some of it is left, as it does in its warehouse. */
const listGoods = (own: Own): Good[] => {
  const stock = totalStock(own);
  return own(articles)
    .where(({ id, articleType, active }) => articleType !== "service" && (active || stock.has(id)))
    .map((article) => ({ ...article, quantity: stock.get(article.id) ?? 0 }));
};

const valueAtCost = (goods: Good[]) =>
  roundMoney(sumAmounts(goods.map(({ quantity, costPrice }) => quantity * costPrice)));

/** Those whose stock is worth the most. */
const mainCategories = (own: Own, goods: Good[]) =>
  [...new Set(goods.map(({ categoryId }) => categoryId))]
    .map((categoryId) => {
      const members = goods.filter((good) => good.categoryId === categoryId);
      const label = own(categories).get(categoryId)?.name ?? "Sans catégorie";
      return { label, products: members.length, valuation: valueAtCost(members) };
    })
    .sort((one, other) => other.valuation - one.valuation)
    .slice(0, mainCategoryCount);
