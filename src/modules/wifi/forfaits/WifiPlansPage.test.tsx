import { json, pathOf, stubPlatform } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import WifiPlansPage from "./WifiPlansPage";

const plan = { planId: 7, name: "1 heure", code: "H1", price: 1000, currency: "MGA", active: true };
const limits = { planId: 7, planName: "1 heure", planCode: "H1", configured: false, maxConcurrentSessions: 1 };
const answers: Record<string, unknown> = {
  "/api/wifi/sites": [{ siteId: 1, name: "Salle" }],
  "/api/wifi/sites/1/devices/2/plan-configurations": { plans: [limits] },
};

const router = { deviceId: 2, name: "Routeur", deviceType: "router", lifecycleStatus: "active" };

test.for([{ routers: [router] }, { routers: [{ ...router, deviceId: 3, name: "Étage" }, router] }])(
  "the limits of a new plan are asked for at once ($routers.length)",
  async ({ routers }) => {
    const requests = stubPlatform((request) => {
      if (request.method === "POST") return json(200, plan);
      const path = pathOf(request);
      return json(200, path === "/api/wifi/sites/1/devices" ? routers : (answers[path] ?? []));
    });
    await renderInEspace(
      <ModuleHeaderProvider>
        <AccountingCurrencyProvider currency="MGA">
          <WifiPlansPage />
        </AccountingCurrencyProvider>
      </ModuleHeaderProvider>,
      { bootstrap: bootstrapOf(1, [activeModuleOf(1, "wifi")]) },
    );
    await expect.poll(() => requests.map(pathOf)).toContain("/api/wifi/sites/1/devices");
    await page.getByRole("button", { name: "Nouveau plan" }).first().click();
    await page.getByLabelText(/^Nom du plan/).fill("1 heure");
    await page.getByLabelText(/^Code du plan/).fill("H1");
    await page.getByLabelText(/^Prix du plan/).fill("1000");
    await page.getByRole("button", { name: "Créer le plan" }).click();
    if (routers.length > 1) {
      await page.getByRole("combobox", { name: "Routeur à configurer" }).click();
      await page.getByRole("option", { name: "Routeur", exact: true }).click();
    }
    await expect.element(page.getByRole("heading", { name: "Configuration · Routeur" })).toBeVisible();
    await expect.element(page.getByRole("combobox", { name: "Tarif" })).toHaveTextContent("1 heure");
  },
);
