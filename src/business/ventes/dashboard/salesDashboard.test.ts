import { expect, test } from "vitest";
import {
  checkSalesDashboard,
  checkSalesDashboardDocuments,
  countSalesByStatus,
  groupSalesByMonth,
} from "./salesDashboard";

const summary = { documents: 6, quotes: 3, orders: 3, total: 900, currency: "MGA" };
const quote = {
  id: 7,
  status: "draft",
  documentType: "quote",
  orderDate: "2024-03-05",
  total: 100,
  currency: "MGA",
} as const;

test.for([
  [{ total: -1 }, "contient un total invalide"],
  [{ documents: 7 }, "ne correspond pas au total des documents"],
  [{ currency: "EUR" }, "La devise du tableau de bord Ventes"],
] as const)("a summary with %o is refused", ([change, message]) => {
  expect(() => checkSalesDashboard({ ...summary, ...change }, "MGA")).toThrow(message);
});

test.for([
  [{ id: 0 }, "Une commande contient un identifiant invalide."],
  [{ currency: "EUR" }, "La commande 7 n’utilise pas la devise de l’espace."],
  [{ orderDate: "2024-13-01" }, "La commande 7 contient une date invalide."],
  [{ orderDate: "2024-03-05T10:20:30Z" }, "La commande 7 contient une date invalide."],
] as const)("a document with %o is refused", ([change, message]) => {
  expect(() => checkSalesDashboardDocuments([quote, { ...quote, ...change }], "MGA")).toThrow(message);
});

test("quotes and orders are added apart without the cancelled ones, and only the statuses in use get a bar", () => {
  const order = { ...quote, status: "invoiced", documentType: "order", total: 30 } as const;
  const cancelled = { ...quote, status: "cancelled", total: 50_000_000 } as const;
  const sales = [order, quote, quote, cancelled, { ...cancelled, orderDate: "2024-04-01" }];
  expect(groupSalesByMonth(sales)).toEqual([{ key: "2024-03", label: "mars 24", quotes: 200, orders: 30 }]);
  expect(countSalesByStatus(sales)).toEqual([
    { label: "Brouillons", value: 2, tone: "neutral" },
    { label: "Facturées", value: 1, tone: "good" },
    { label: "Annulées", value: 2, tone: "neutral" },
  ]);
});
