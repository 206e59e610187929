import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { refreshQueries } from "@/core/api/queryClient";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { AccountingFrame } from "./AccountingLayout";

test("the page waits for the initialisation, then keeps what is typed through a failed refresh", async () => {
  const failure = () => refusal(409, "invalidState");
  stubPlatform(failure);
  const { queryClient } = await renderInEspace(
    <AccountingCurrencyProvider currency="MGA">
      <ModuleHeaderProvider>
        <AccountingFrame>
          <input aria-label="Libellé" />
        </AccountingFrame>
      </ModuleHeaderProvider>
    </AccountingCurrencyProvider>,
    { url: "/espace/comptabilite/entries" },
  );
  await expect.element(page.getByText("Initialisation de la comptabilité impossible")).toBeVisible();

  const opening = stubPlatform(({ method }) => success(method === "POST" ? null : { enabledCapabilities: [] }));
  await page.getByRole("button", { name: "Réessayer" }).click();
  await page.getByLabelText("Libellé").fill("Loyer");
  expect(opening.map(pathOf)).toEqual(["/api/comptabilite/initialization", "/api/comptabilite/settings"]);

  const refresh = stubPlatform(failure);
  await refreshQueries(queryClient, ["comptabilite"]);
  await expect.element(page.getByText("Actualisation de la configuration impossible")).toBeVisible();
  await expect.element(page.getByLabelText("Libellé")).toHaveValue("Loyer");
  expect(refresh.map(pathOf)).toEqual(["/api/comptabilite/settings"]);
});
