import { json, stubPlatform } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WifiRouterConfigurationModal } from "./WifiRouterConfigurationModal";

const plan = (planId: number, minutes: number) => ({
  planId,
  planName: `Plan ${planId}`,
  planCode: `P${planId}`,
  configured: true,
  validitySeconds: minutes * 60,
  usageLimitSeconds: null,
  dataLimitBytes: null,
  uploadRateBps: null,
  downloadRateBps: null,
  maxConcurrentSessions: 1,
});

test("the late answer of a save fills neither another plan’s form nor another router’s", async () => {
  const saves: ((answer: Response) => void)[] = [];
  stubPlatform(({ method, url }) => {
    if (method === "PATCH") return new Promise((resolve) => saves.push(resolve));
    return json(200, { plans: url.includes("/devices/1/") ? [plan(1, 10), plan(2, 20)] : [plan(1, 70)] });
  });
  const dialog = (deviceId: number) => (
    <WifiRouterConfigurationModal open siteId={1} deviceId={deviceId} deviceName="Salle" onClose={() => {}} />
  );
  const { rerender } = await renderInEspace(dialog(1));
  const validity = page.getByRole("textbox", { name: "Validité (minutes)" });
  const save = page.getByRole("button", { name: "Enregistrer sur le routeur" });
  const choose = async (name: string) => {
    await page.getByRole("combobox", { name: "Tarif" }).click();
    await page.getByRole("option", { name }).click();
  };

  await validity.fill("15");
  await save.click();
  await choose("Plan 2");
  (await vi.waitUntil(() => saves[0]))(json(200, plan(1, 15)));
  await expect.element(save).toBeEnabled();
  await expect.element(validity).toHaveValue("20");
  await choose("Plan 1");
  await expect.element(validity).toHaveValue("15");

  await save.click();
  await rerender(dialog(2));
  await expect.element(validity).toHaveValue("70");
  (await vi.waitUntil(() => saves[1]))(json(200, plan(1, 15)));
  await choose("Plan 1");
  await expect.element(validity).toHaveValue("70");
});

test("the form says when the router has what it shows, and when nothing would end a ticket", async () => {
  stubPlatform(({ method }) =>
    json(200, method === "PATCH" ? { ...plan(1, 0), validitySeconds: null } : { plans: [plan(1, 10)] }),
  );
  await renderInEspace(
    <WifiRouterConfigurationModal open siteId={1} deviceId={1} deviceName="Salle" onClose={() => {}} />,
  );
  const saved = page.getByText("Ces limites sont enregistrées sur le routeur.");
  await expect.element(saved).toBeVisible();
  await page.getByRole("textbox", { name: "Validité (minutes)" }).fill("");
  await expect.element(page.getByText(/n’expirent jamais/)).toBeVisible();
  await expect.element(saved).not.toBeInTheDocument();
  await page.getByRole("button", { name: "Enregistrer sur le routeur" }).click();
  await expect.element(saved).toBeVisible();
});
