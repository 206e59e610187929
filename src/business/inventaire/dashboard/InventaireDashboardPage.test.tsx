import { json, stubPlatform } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import InventaireDashboardPage from "./InventaireDashboardPage";

const counts = { products: 0, stock: 0, reservedStock: 0, availableStock: 0, lowStock: 0, outOfStock: 0 };
const dashboard = { ...counts, recentMoves: 0, valuation: 750, currency: "MGA", categories: [], alerts: [] };

const inCurrency = (currency: string) => (
  <AccountingCurrencyProvider currency={currency}>
    <InventaireDashboardPage />
  </AccountingCurrencyProvider>
);

test("the figures of the old currency go when the workspace's changes", async () => {
  stubPlatform(() => json(200, dashboard));
  const { rerender } = await renderInEspace(inCurrency("MGA"));
  await expect.element(page.getByText("750")).toBeVisible();

  await rerender(inCurrency("EUR"));
  await expect.element(page.getByText("Chargement du tableau de bord Inventaire impossible")).toBeVisible();
  await expect.element(page.getByText("750")).not.toBeInTheDocument();
});
