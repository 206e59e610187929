import type { InventoryDashboard } from "../records/stock";

const indicators = [
  "products",
  "stock",
  "reservedStock",
  "availableStock",
  "lowStock",
  "outOfStock",
  "recentMoves",
  "valuation",
] as const;

const isTotal = (value: number) => Number.isFinite(value) && value >= 0;

/** Returns the dashboard if it agrees with the workspace and with itself, else throws the first fault. */
export const assertInventoryDashboard = (dashboard: InventoryDashboard, currency: string) => {
  if (!indicators.every((key) => isTotal(dashboard?.[key])))
    throw new Error("Le tableau de bord Inventaire contient un indicateur invalide.");
  const { products, lowStock, outOfStock, categories, alerts } = dashboard;
  if (dashboard.currency !== currency)
    throw new Error("La devise du tableau de bord Inventaire ne correspond pas à celle de l’espace.");
  if (outOfStock > lowStock) throw new Error("Le nombre de ruptures dépasse le nombre d’alertes stock.");
  if (lowStock > products) throw new Error("Le nombre d’alertes stock dépasse le nombre de produits.");
  if (![categories, alerts].every((list) => Array.isArray(list) && list.every(Boolean)))
    throw new Error("Le tableau de bord Inventaire est incomplet.");

  for (const { label, products, valuation } of categories) {
    if (typeof label !== "string" || !label.trim()) throw new Error("Une catégorie du dashboard Inventaire est vide.");
    if (!isTotal(products) || !isTotal(valuation)) throw new Error(`La catégorie ${label} contient un total invalide.`);
  }
  for (const { produitId, quantity, minStock } of alerts) {
    if (!Number.isInteger(produitId) || produitId <= 0)
      throw new Error("Une alerte de stock contient un produit invalide.");
    if (!Number.isFinite(quantity) || !Number.isFinite(minStock))
      throw new Error(`Le produit ${produitId} contient un niveau de stock invalide.`);
  }
  return dashboard;
};
