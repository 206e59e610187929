/*
 * Renders the menu in a browser at fixed widths and checks which tabs stand in the row and which
 * are folded into a list. Both tests share the tabs and the route, and change the width by
 * rendering again. The router is a stub: a chosen entry shows as a call of push, and the path
 * stays as it is.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { Menu } from "./Menu";
import type { MenuTab } from "./menuTabs";

/**
 * The three kinds that the row has to handle: a plain page, a tab whose key gives it a counter,
 * and a group without an address of its own.
 */
const tabs: MenuTab[] = [
  { label: "Accueil", href: "/espace/profil", alwaysVisible: true },
  { key: "pistes", label: "Pistes", href: "/espace/profil/pistes" },
  { label: "Suivi", extras: [{ label: "Objectifs", href: "/espace/profil/objectifs" }] },
];

const push = vi.fn();
const router = { push, replace: vi.fn(), back: vi.fn(), forward: vi.fn(), refresh: vi.fn() };
/**
 * Lies below the address of "Pistes", which makes that tab the current one in the first test; in
 * the second, a setting has exactly this address.
 */
const pane = { router, pathname: "/espace/profil/pistes/4", search: "", params: {} };

test("the row follows the room that it is given, and folds what doesn't fit into a list", async () => {
  // With tabs of 100px the limit can be reckoned: three tabs and two gaps of 12px take 300 + 24 =
  // 324.
  const MenuIn = ({ width }: { width: number }) => (
    <>
      <style>{".admin-tab { width: 100px; padding: 0; }"}</style>
      <WorkspaceRouteProvider value={pane}>
        <div style={{ width }}>
          <Menu tabs={tabs} extras={{ pistes: 3 }} position="gauche" />
        </div>
      </WorkspaceRouteProvider>
    </>
  );
  // Gives one string for each part of the bar, so the tabs that stand together read as one. The
  // hidden copies used for measuring are left out.
  const row = () =>
    [...document.querySelectorAll(".menu-header > :not([aria-hidden])")].map((part) => part.textContent);

  const { rerender } = await renderInEspace(<MenuIn width={324} />);
  expect(row()).toEqual(["AccueilPistes3Suivi"]);
  await expect.element(page.getByRole("link", { name: /^Pistes/ })).toHaveAttribute("aria-current", "page");

  // One pixel too few folds two tabs, not one, because the menu button needs room in the row as
  // well.
  await rerender(<MenuIn width={323} />);
  await expect.poll(row).toEqual(["Accueil", "Menu"]);
  await page.getByRole("button", { name: "Menu" }).click();
  // "Suivi" is only a group, so its page stands in the list in its stead.
  expect(
    page
      .getByRole("menuitem")
      .elements()
      .map((item) => item.textContent),
  ).toEqual(["Pistes3", "Objectifs"]);
  await page.getByRole("menuitem", { name: "Objectifs" }).click();
  await expect.element(page.getByRole("menu")).not.toBeInTheDocument();
  expect(push.mock.calls.map(([href]) => href)).toEqual(["/espace/profil/objectifs"]);

  // "Accueil" folds too: alwaysVisible doesn't keep a tab in the row.
  await rerender(<MenuIn width={215} />);
  await expect.poll(row).toEqual(["Menu"]);
  await rerender(<MenuIn width={600} />);
  await expect.poll(row).toEqual(["AccueilPistes3Suivi"]);
});

test("the settings keep their list beside the folded tabs, and mark the page that is open", async () => {
  // canAccess refuses the second entry, so the settings must list a single one.
  const configuration: MenuTab[] = [
    { label: "Étapes", href: "/espace/profil/pistes/4" },
    { label: "Réservée", href: "/espace/profil/reglages", canAccess: () => false },
  ];
  const MenuIn = ({ width }: { width: number }) => (
    <WorkspaceRouteProvider value={pane}>
      <div style={{ width }}>
        <Menu tabs={tabs} configuration={configuration} position="gauche" />
      </div>
    </WorkspaceRouteProvider>
  );
  const { rerender } = await renderInEspace(<MenuIn width={600} />);
  // The path also lies below "Pistes", but the setting matches it exactly and takes the mark from
  // the tab.
  await expect.element(page.getByRole("link", { name: "Pistes" })).not.toHaveAttribute("aria-current");

  await rerender(<MenuIn width={200} />);
  await expect.element(page.getByRole("link", { name: "Pistes" })).not.toBeInTheDocument();
  await page.getByRole("button", { name: "Configuration" }).click();
  await expect.element(page.getByRole("menuitem")).toHaveTextContent("Étapes");
  await expect.element(page.getByRole("menuitem")).toHaveAttribute("aria-current", "page");
});
