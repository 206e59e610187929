import { announceMembre } from "@platform/areas/workspace/members/membres";
import { membres } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import { setModuleAvailability } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { followLink } from "./helpers/people";
import { apiUrl, applicationUrl, phone } from "./helpers/testSettings";

const pane = (page: Page, number: number) =>
  page.getByRole("region").filter({ has: page.getByRole("button", { name: `Fermer le module ${number}` }) });
const search = "Nom, adresse, ville ou responsable";

test("a member finds what the role opens in the menu, plain words elsewhere, and a new role’s buttons at once", async ({
  application,
}) => {
  const page = await application.openInEspace("mamy", "/espace");
  const links = page.getByRole("navigation", { name: "Applications" }).getByRole("link");
  await links.nth(1).waitFor();
  const names = await links.evaluateAll((all) => all.map((link) => link.ariaLabel));
  expect(names).toEqual(["Gérer les applications", "CRM", "Inventaire", "Ressources humaines"]);

  await followLink(page, "/espace/crm/details");
  await page.getByRole("link", { name: "Voir toutes les fonctionnalités" }).click();
  await page.getByRole("heading", { name: "Explorer les fonctionnalités" }).waitFor();

  for (const [path, words] of [
    ["/espace/inconnu", "Cette destination n’est pas disponible dans l’espace de travail."],
    ["/espace/crm/pipelines/1/2", "Cette destination n’existe pas dans le module."],
    ["/espace/marketplaces", "Cette ressource n’existe pas."],
    ["/espace/comptabilite", "Votre rôle ne permet pas d’ouvrir cette page."],
    ["/espace/inventaire", "Tableau de bord Inventaire"],
    ["/espace/inventaire/receptions", "Votre rôle ne permet pas d’ouvrir cette page."],
    ["/espace/lieux?split=3&split-left=/comptes/profil", "Vos lieux"],
  ] as const) {
    await followLink(page, path);
    await page.getByText(words).waitFor();
  }

  await followLink(page, "/espace/inventaire/depots");
  await page.getByText("Dépôt principal").waitFor();
  const newWarehouse = page.getByRole("button", { name: "Nouveau dépôt" });
  expect(await newWarehouse.count()).toBe(0);
  const { store, realtime } = application.platform;
  const own = ownedBy(store, demo.epicerie);
  for (const { espaceMembreId } of own(membres).where({ utilisateurId: demo.mamy }))
    announceMembre(realtime, own(membres).change(espaceMembreId, { role: "gerant" }));
  await newWarehouse.waitFor();
});

test("an application that can’t be reached, or closes, says so beside a form that keeps what was typed", async ({
  application,
}) => {
  const page = await application.openAs("tiana");
  await page.getByRole("heading", { name: "Mes espaces" }).waitFor();
  const catalogue = `${apiUrl}/modules`;
  await page.route(catalogue, (route) => route.abort());
  await followLink(page, "/espace/lieux?split=3&split-left=/espace/lieux&split-right=/espace/ventes");
  const typed = pane(page, 1).getByPlaceholder(search);
  await typed.fill("Entrepôt");
  await pane(page, 2).getByText("Les droits du module ne peuvent pas être vérifiés.").waitFor();

  await page.unroute(catalogue);
  await pane(page, 2).getByRole("button", { name: "Réessayer" }).click();
  await page.getByRole("link", { name: "Ventes", exact: true }).waitFor();
  setModuleAvailability(application.platform, "ventes", { maintenance: true });
  await pane(page, 2).getByText("Ventes est en maintenance").waitFor();
  setModuleAvailability(application.platform, "ventes", { publier: false, maintenance: false });
  await pane(page, 2).getByText("Cette ressource n’existe pas.").waitFor();
  expect(await typed.inputValue()).toBe("Entrepôt");
});

test("pages stand side by side, keep what is typed in them, and come back after a reload or from a link", async ({
  application,
}) => {
  const page = await application.openInEspace("hanta", "/espace/lieux");
  await page.getByPlaceholder(search).fill("Entrepôt");

  await page.getByRole("button", { name: "Déplacer CRM vers un panneau" }).hover();
  await page.mouse.down();
  await page.mouse.move(400, 400);
  await page.getByRole("button", { name: "Déposer dans le panneau 2" }).hover();
  await page.mouse.up();
  await pane(page, 2).getByText("CRM", { exact: true }).waitFor();
  await pane(page, 2).getByRole("heading", { level: 1 }).waitFor();
  await page.getByRole("button", { name: "Déplacer Inventaire vers un panneau" }).press("Enter");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await pane(page, 3).getByRole("heading", { name: "Inventaire" }).waitFor();

  // The menu opens its pages in the pane that was used last; from there the way back is that pane's alone.
  await page.getByRole("button", { name: "Paramètres de l’espace" }).click();
  await page.getByRole("menuitem", { name: "Membres" }).click();
  await pane(page, 3).getByRole("button", { name: "Inviter un membre" }).waitFor();
  await page.goBack();
  await pane(page, 3).getByRole("heading", { name: "Inventaire" }).waitFor();
  await page.goForward();
  await pane(page, 3).getByRole("button", { name: "Inviter un membre" }).waitFor();
  expect(await pane(page, 1).getByPlaceholder(search).inputValue()).toBe("Entrepôt");

  // A popup in another pane makes that pane the active one, and stays open.
  await pane(page, 1).getByRole("button", { name: "Ouvrir les filtres" }).click();
  await page.waitForURL("**/espace/lieux?**");
  await page.getByRole("button", { name: "Inclure les lieux archivés" }).click();

  const expectPanes = async () => {
    await pane(page, 1).getByRole("heading", { name: "Vos lieux" }).waitFor();
    await pane(page, 2).getByText("CRM", { exact: true }).waitFor();
    await pane(page, 3).getByRole("button", { name: "Inviter un membre" }).waitFor();
  };
  await page.reload();
  await expectPanes();
  const shared = page.url().slice(applicationUrl.length);
  await page.goto(`${applicationUrl}/comptes/espaces`);
  await followLink(page, shared);
  await expectPanes();
});

test("on a phone the workspace is one page at a time, and its menu lies under the thumb", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace", { viewport: phone });
  const menu = page.getByRole("navigation", { name: "Navigation de l’espace" });
  await menu.getByRole("button", { name: "Applications" }).click();
  await page.getByRole("dialog").getByRole("link", { name: "CRM" }).click();
  await page.waitForURL("**/espace/crm");
  await page.getByText("Clinique Soa Aina").waitFor();
  await menu.getByRole("link", { name: "Accueil" }).focus();
  expect(await page.evaluate(() => scrollY)).toBe(0);
  await menu.getByRole("button", { name: "Paramètres" }).click();
  await page.getByRole("menuitem", { name: "Sites et emplacements" }).click();
  await page.getByPlaceholder(search).fill("Entrepôt");
  expect((await menu.boundingBox())?.y).toBeGreaterThan(phone.height / 2);

  await followLink(page, "/espace/lieux?split=3&split-left=/espace/lieux&split-right=/espace/membres");
  await pane(page, 1).getByRole("heading", { name: "Vos lieux" }).waitFor();
  expect(await pane(page, 2).isVisible()).toBe(false);
  await page.getByRole("button", { name: "Module 2", exact: true }).click();
  await pane(page, 2).getByRole("heading", { name: "Membres de l’espace" }).waitFor();
  expect(await pane(page, 1).isVisible()).toBe(false);
});
