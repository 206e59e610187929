/*
 * Checks that the accounting answers cached under one currency aren't shown once the workspace
 * uses another. Loaded runs three currency-keyed queries at once and prints how many hold data.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { useAccountingDashboard, useAccountingPartners, useAccountingSettings } from "./accountingQueries";

const Loaded = () => {
  const queries = [useAccountingDashboard(), useAccountingPartners(), useAccountingSettings()];
  return <p>{queries.filter(({ data }) => data).length} réponses</p>;
};

test("answers in the workspace’s former currency aren’t taken from the cache", async () => {
  stubPlatform(() => success({}));
  const pageIn = (currency: string) => (
    <AccountingCurrencyProvider currency={currency}>
      <Loaded />
    </AccountingCurrencyProvider>
  );
  const { getByText, rerender } = await renderInEspace(pageIn("MGA"));
  await expect.element(getByText("3 réponses")).toBeVisible();
  // From here no request settles, so an answer still counted after the switch to EUR could only
  // come from the cache. Zero therefore proves that all three keys have changed.
  stubPlatform(() => new Promise(() => {}));
  await rerender(pageIn("EUR"));
  await expect.element(getByText("0 réponses")).toBeVisible();
});
