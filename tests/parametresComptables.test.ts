import { readFile } from "node:fs/promises";
import { accounts, journals } from "@platform/areas/comptabilite/books/collections";
import { changeSettings, storedSettings } from "@platform/areas/comptabilite/books/settings";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { navigate } from "./helpers/steps";

const path = "/espace/comptabilite/settings";

test("the menu follows a capability, and the settings are migrated", async ({ application }) => {
  const page = await application.openInEspace("hanta", path);
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const partners = page.getByRole("checkbox", { name: "Tiers" });
  const partnersMenu = button("Tiers")
    .or(page.getByRole("link", { name: "Tiers", exact: true }))
    .first();

  await partners.uncheck();
  await button("Actualiser").click();
  await expect.poll(() => partners.isChecked()).toBe(true);
  await partnersMenu.waitFor();
  await partners.uncheck();
  // The connection drops before a save: the reload that follows must leave the form as it was typed.
  await page.route("**/api/comptabilite/**", (route) => route.abort());
  await button("Enregistrer sans migration").click();
  await button("Réessayer").waitFor();
  await page.unrouteAll();
  // A colleague changes something else meanwhile.
  const own = ownedBy(application.platform.store, demo.epicerie);
  changeSettings(own, { accountingPolicy: "cash" });
  const reloaded = page.waitForResponse("**/api/comptabilite/settings");
  await button("Réessayer").click();
  await (await reloaded).finished();
  await button("Enregistrer sans migration").click();
  await partnersMenu.waitFor({ state: "detached" });
  expect(storedSettings(own).accountingPolicy).toBe("cash");
  await navigate(page, "/espace/comptabilite/clients");
  await page.getByText("Cette fonctionnalité comptable n’est pas activée pour l’espace.").waitFor();
  await page.getByRole("link", { name: "Ouvrir les paramètres" }).click();
  await partners.check();
  await button("Enregistrer sans migration").click();
  await partnersMenu.waitFor();

  await button("Créer une version et migrer").click();
  await page.getByText("Le motif de migration est obligatoire.").waitFor();
  await page.getByLabel("Motif de migration").fill("Exercice décalé");
  await page.getByLabel("Mois d’ouverture").fill("");
  await button("Créer une version et migrer").click();
  await page.getByText("Saisissez un nombre entier de 1 à 12.").first().waitFor();
  await page.getByLabel("Mois d’ouverture").fill("7");
  await button("Créer une version et migrer").click();
  await page.getByRole("heading", { name: "Configuration active — version 2" }).waitFor();
  await page.getByRole("row").filter({ hasText: "Exercice décalé" }).getByText("Actif").waitFor();
  expect(await page.getByLabel("Mois d’ouverture").inputValue()).toBe("7");
  await expect.poll(() => page.getByLabel("Motif de migration").inputValue()).toBe("");
});

test("a chart model and a posting rule go from their creation to the archive", async ({ application }) => {
  const own = ownedBy(application.platform.store, demo.epicerie);
  const page = await application.openInEspace("hanta", path);
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const importFile = (content: unknown) =>
    page.getByLabel("Importer un modèle JSON").setInputFiles({
      name: "plan.json",
      mimeType: "application/json",
      buffer: Buffer.from(JSON.stringify(content)),
    });

  await button("Appliquer").click();
  await page.getByText("Sélectionnez un modèle comptable.").waitFor();
  await importFile([]);
  await page.getByText("Le modèle importé doit être un objet JSON.").first().waitFor();
  const till = { code: "5319", name: "Étal", accountClass: "5", accountNature: "asset_cash", normalBalance: "debit" };
  await importFile({ code: "MARCHE", name: "Marché", standard: "CUSTOM", version: "2023/2024", accounts: [till] });
  await page.getByText("Modèle importé.").waitFor();
  await page.getByLabel("Nouveau code").fill("ETAL");
  await button("Copier le modèle").click();
  await page.getByText("Modèle copié.").waitFor();
  await button("Appliquer").click();
  await expect.poll(() => own(accounts).find({ code: "5319" })?.name).toBe("Étal");
  const [download] = await Promise.all([page.waitForEvent("download"), button("Exporter").click()]);
  expect(download.suggestedFilename()).toBe("ETAL-2023-2024.json");
  expect(JSON.parse(await readFile(await download.path(), "utf8"))).toMatchObject({ accounts: [till] });

  const editor = page.getByLabel("Définition modifiable du modèle");
  const modelRow = (text: string) =>
    page.getByRole("region", { name: "Modèles de plan" }).getByRole("row", { name: text });
  await button("Charger dans l’éditeur").click();
  await expect.poll(() => editor.inputValue()).toContain('"code": "ETAL"');
  await editor.fill((await editor.inputValue()).replace('"ETAL"', '"FOIRE"'));
  await button("Créer depuis l’éditeur").click();
  await modelRow("FOIRE").waitFor();
  await editor.fill((await editor.inputValue()).replace("Marché (copie)", "Foire annuelle"));
  await button("Enregistrer le modèle").click();
  await modelRow("Foire annuelle").waitFor();
  await page.getByLabel("Nouvelle version").fill("2025");
  await button("Créer la version").click();
  await modelRow("2025").waitFor();
  await button("Archiver").first().click();
  await modelRow("2025").getByText("Inactif").waitFor();

  const definition = page.getByLabel(/^Définition JSON/);
  await definition.fill('{ "code": ');
  await button("Créer la règle").click();
  await page.getByText("Le texte n’est pas un JSON valide").first().waitFor();
  expect(await definition.inputValue()).toBe('{ "code": ');
  await definition.fill(
    JSON.stringify({
      code: "ESPECES",
      name: "Espèces du marché",
      eventCode: "payment.received",
      journalId: own(journals).find({ code: "CA" })?.journalId,
      lines: [
        { accountCode: "5319", side: "debit", amount: "amount" },
        { accountCode: "411", side: "credit", amount: "amount" },
      ],
      effectiveFrom: "2020-01-01",
    }),
  );
  await button("Créer la règle").click();
  await page.getByRole("row").filter({ hasText: "ESPECES" }).waitFor();
  await page.getByLabel("Événement de simulation").fill('{"eventCode":"payment.received","values":{"amount":800}}');
  await button("Simuler sans comptabiliser").click();
  await page.getByLabel("Résultat de la simulation").getByText("5319 Étal").waitFor();

  const ruleStatuses = () => page.getByRole("row", { name: "ESPECES" }).locator("td:last-child").allInnerTexts();
  await page.getByLabel("Règle administrée").click();
  await page.getByRole("option", { name: "ESPECES — v1" }).click();
  await button("Créer une version").click();
  await expect.poll(ruleStatuses).toEqual(["Archivé", "Actif"]);
  await button("Archiver").last().click();
  await expect.poll(ruleStatuses).toEqual(["Archivé", "Archivé"]);
});
