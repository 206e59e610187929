/*
 * Runs two of the asset's tabs in a browser against a stubbed platform, to test the frame around
 * them and what it keeps or drops. The tests cover a change of address from one asset to another,
 * a refused write followed by reloads, and settings that refer to deactivated records. Each test
 * stubs the answers before it renders, and steers later ones through a held answer or a variable
 * that the stub reads.
 */
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import AssetSettingsTab from "./settings/AssetSettingsTab";
import AssetTimelineTab from "./timeline/AssetTimelineTab";

/**
 * The name repeats the uid, so a test can tell which asset is on the page. The default currency is
 * the one that `tabOf` provides, so only a test that passes another gets a mismatch.
 */
const bundleOf = (uid: string, currency = "MGA") =>
  success({ asset: { uid, code: uid, name: `Bien ${uid}`, status: "active", currency } });

const router = {
  push: vi.fn(),
  replace: vi.fn(),
  back: vi.fn(),
  forward: vi.fn(),
  refresh: vi.fn(),
};

/**
 * The path has the shape that the frame reads its current tab from: the segment comes right after
 * the id. The id is also given as a route parameter.
 */
const tabOf = (id: string, segment: string, tab: ReactNode) => (
  <WorkspaceRouteProvider value={{ router, pathname: `/espace/assets/${id}/${segment}`, search: "", params: { id } }}>
    <AccountingCurrencyProvider currency="MGA">{tab}</AccountingCurrencyProvider>
  </WorkspaceRouteProvider>
);
const timelineOf = (id: string) => tabOf(id, "timeline", <AssetTimelineTab />);

const bootstrap = bootstrapOf(1, [activeModuleOf(1, "assets")]);
const title = page.getByRole("textbox", { name: /^Titre/ });
/**
 * Matches the titles of both a failed first load and a failed refresh, as they end in the same
 * words.
 */
const banner = page.getByRole("alert").filter({ hasText: "de l’asset impossible" });

test("what was typed for one asset is gone at another’s address", async () => {
  // Holding the answer for b keeps the page between the two assets long enough to look at it.
  const second = heldAnswer(bundleOf("b"));
  stubPlatform((request) => (pathOf(request) === "/api/assets/b" ? second.answer() : bundleOf("a")));
  const { rerender } = await renderInEspace(timelineOf("a"), { bootstrap });
  await page.getByRole("button", { name: "Ajouter" }).click();
  await title.fill("Vidange de A");

  // A rerender, not a new render: React would keep the typed text if nothing separated the two
  // assets.
  await rerender(timelineOf("b"));
  await expect.element(page.getByRole("status", { name: "Chargement de l’asset" })).toBeVisible();
  await expect.element(title).not.toBeInTheDocument();
  second.release();
  await expect.element(title).toHaveValue("");
});

test("a refused write keeps its dialog and shows in the banner; a reload in another currency keeps the asset", async () => {
  // Read by the stub at each request, so assigning it changes what the next reload receives.
  let currency = "MGA";
  stubPlatform(({ method }) => (method === "POST" ? refusal(409, "invalidState", "Non.") : bundleOf("a", currency)));
  await renderInEspace(timelineOf("a"), { bootstrap });
  await page.getByRole("button", { name: "Ajouter" }).click();
  await title.fill("Vidange");
  await page.getByRole("dialog").getByRole("button", { name: "Ajouter" }).click();
  await expect.element(page.getByText("Non.").first()).toBeInTheDocument();
  await expect.element(title).toHaveValue("Vidange");
  await page.getByRole("dialog").getByRole("button", { name: "Fermer" }).click();
  // The title speaks of a refresh and not of a load, because the asset is already there.
  await expect.element(page.getByRole("heading", { name: "Actualisation de l’asset impossible" })).toBeVisible();
  // The toast has told it.
  await expect.element(banner).not.toBeInTheDocument();

  // The provider stays on MGA, so a reply in EUR is a mismatch. The page must report it and still
  // show the asset it had.
  currency = "EUR";
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(banner).toHaveTextContent("asset_currency_mismatch");
  await expect.element(page.getByRole("heading", { name: "Bien a" })).toBeVisible();

  // With the right currency back, a retry has to clear the banner.
  currency = "MGA";
  await banner.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(banner).not.toBeInTheDocument();
});

test("the settings name the type, the category and the place that were deactivated since", async () => {
  // Everything listed is inactive. What sets "Froid" and "Vitrines" apart from their neighbours is
  // only that the asset refers to them.
  const inactive = (id: number, name: string) => ({ id, name, typeId: 4, active: false });
  const classified = { typeId: 4, categoryId: 9, locationId: 2, locationName: "Kiosque" };
  stubPlatform((request) => {
    const path = pathOf(request);
    if (path.endsWith("/types")) return success([inactive(4, "Froid"), inactive(5, "Mobilier")]);
    if (path.endsWith("/categories")) return success([inactive(9, "Vitrines"), inactive(10, "Chambres")]);
    // Requests other than the asset's own get an empty list. No place is listed, then, and
    // "Kiosque" can only come from the `locationName` of the asset.
    if (!path.endsWith("/a")) return success([]);
    return success({
      asset: { uid: "a", code: "a", name: "Bien a", status: "active", currency: "MGA", ...classified },
    });
  });
  await renderInEspace(tabOf("a", "settings", <AssetSettingsTab />), { bootstrap });
  await page.getByRole("button", { name: "Modifier" }).click();
  for (const [field, word] of [
    ["Type", "Froid"],
    ["Catégorie", "Vitrines"],
    ["Emplacement", "Kiosque"],
  ] as const)
    await expect.element(page.getByRole("combobox", { name: field, exact: true })).toHaveTextContent(word);
  // "Mobilier" is as inactive as "Froid", but the asset doesn't have it, so it must not be
  // offered.
  await page.getByRole("combobox", { name: "Type", exact: true }).click();
  await expect.element(page.getByRole("option", { name: "Mobilier" })).not.toBeInTheDocument();
});
