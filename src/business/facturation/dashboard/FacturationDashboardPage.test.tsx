/*
 * Checks what the invoicing dashboard shows once its requests are refused. The platform first
 * answers with figures, then refuses everything, and the page stays in the same query client so
 * that what was loaded before still counts.
 */
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import FacturationDashboardPage from "./FacturationDashboardPage";

/**
 * The loader wants all six as finite numbers: without one, the first load would already fail.
 */
const summary = { invoices: 1, paid: 0, overdue: 0, total: 750, paidTotal: 0, unpaidTotal: 0 };

const inCurrency = (currency: string) => (
  <AccountingCurrencyProvider currency={currency}>
    <FacturationDashboardPage />
  </AccountingCurrencyProvider>
);

test("the figures outlive a failed reload, but not a change of currency", async () => {
  // Other addresses get an empty list, so 750 can come only from the summary.
  stubPlatform(({ url }) => success(url.endsWith("/dashboard") ? summary : []));
  const { rerender, queryClient } = await renderInEspace(inCurrency("MGA"));
  const total = page.getByText("750").first();
  await expect.element(total).toBeVisible();

  stubPlatform(() => refusal(403, "forbidden"));
  await queryClient.invalidateQueries({ queryKey: ["facturation"] });
  await expect.element(page.getByText("Actualisation du tableau de bord Facturation impossible")).toBeVisible();
  await expect.element(total).toBeVisible();

  // Another currency makes another query key with nothing loaded under it, so the refusal now
  // counts as a failed first load.
  await rerender(inCurrency("EUR"));
  await expect.element(page.getByText("Chargement du tableau de bord Facturation impossible")).toBeVisible();
  await expect.element(total).not.toBeInTheDocument();
});
