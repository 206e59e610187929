import { expect, test } from "vitest";
import { assertInventoryDashboard } from "./assertInventoryDashboard";

const category = { label: "Épicerie", products: 0, valuation: 0 };
const alert = { produitId: 4, name: "Riz", sku: "RIZ", quantity: -1, minStock: 5 };
const stock = { stock: 0, reservedStock: 0, availableStock: 0, recentMoves: 0, valuation: 0, currency: "MGA" };
const soldOut = { ...stock, products: 2, lowStock: 2, outOfStock: 2, categories: [category], alerts: [alert] };

test("zero totals, a negative level and a catalogue that is sold out are accepted", () => {
  expect(assertInventoryDashboard(soldOut, "MGA")).toBe(soldOut);
});

test.each<[object, string]>([
  [{ stock: "3" }, "indicateur invalide"],
  [{ valuation: -1 }, "indicateur invalide"],
  [{ currency: "EUR" }, "La devise"],
  [{ outOfStock: 3 }, "Le nombre de ruptures"],
  [{ lowStock: 3 }, "dépasse le nombre de produits"],
  [{ alerts: null }, "est incomplet"],
  [{ categories: [{ ...category, label: " " }] }, "est vide"],
  [{ categories: [{ ...category, products: -1 }] }, "La catégorie Épicerie"],
  [{ alerts: [{ ...alert, produitId: 0 }] }, "produit invalide"],
  [{ alerts: [{ ...alert, minStock: null }] }, "Le produit 4"],
])("a dashboard with %j is refused", (fault, sentence) => {
  expect(() => assertInventoryDashboard({ ...soldOut, ...fault }, "MGA")).toThrow(sentence);
});
