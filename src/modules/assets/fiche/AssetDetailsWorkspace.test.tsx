import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import AssetTimelineTab from "./timeline/AssetTimelineTab";

const bundleOf = (uid: string, currency = "MGA") =>
  success({ asset: { uid, code: uid, name: `Bien ${uid}`, status: "active", currency } });

const router = {
  push: vi.fn(),
  replace: vi.fn(),
  back: vi.fn(),
  forward: vi.fn(),
  refresh: vi.fn(),
  prefetch: vi.fn(),
};

const timelineOf = (id: string) => (
  <WorkspaceRouteProvider value={{ router, pathname: `/espace/assets/${id}/timeline`, search: "", params: { id } }}>
    <AccountingCurrencyProvider currency="MGA">
      <AssetTimelineTab />
    </AccountingCurrencyProvider>
  </WorkspaceRouteProvider>
);

const bootstrap = bootstrapOf(1, [activeModuleOf(1, "assets")]);
const title = page.getByRole("textbox", { name: /^Titre/ });
const banner = page.getByRole("alert").filter({ hasText: "de l’asset impossible" });

test("what was typed for one asset is gone at another’s address", async () => {
  const second = heldAnswer(bundleOf("b"));
  stubPlatform((request) => (pathOf(request) === "/api/assets/b" ? second.answer() : bundleOf("a")));
  const { rerender } = await renderInEspace(timelineOf("a"), { bootstrap });
  await page.getByRole("button", { name: "Ajouter" }).click();
  await title.fill("Vidange de A");

  await rerender(timelineOf("b"));
  await expect.element(page.getByRole("status", { name: "Chargement de l’asset" })).toBeVisible();
  await expect.element(title).not.toBeInTheDocument();
  second.release();
  await expect.element(title).toHaveValue("");
});

test("a refused write keeps its dialog and shows in the banner; a reload in another currency keeps the asset", async () => {
  let currency = "MGA";
  stubPlatform(({ method }) => (method === "POST" ? refusal(409, "invalidState", "Non.") : bundleOf("a", currency)));
  await renderInEspace(timelineOf("a"), { bootstrap });
  await page.getByRole("button", { name: "Ajouter" }).click();
  await title.fill("Vidange");
  await page.getByRole("dialog").getByRole("button", { name: "Ajouter" }).click();
  await expect.element(page.getByText("Non.").first()).toBeInTheDocument();
  await expect.element(title).toHaveValue("Vidange");
  await page.getByRole("dialog").getByRole("button", { name: "Fermer" }).click();
  await expect.element(banner).toHaveTextContent("Non.");

  currency = "EUR";
  await banner.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(banner).toHaveTextContent("asset_currency_mismatch");
  await expect.element(page.getByRole("heading", { name: "Bien a" })).toBeVisible();

  currency = "MGA";
  await banner.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(banner).not.toBeInTheDocument();
});
