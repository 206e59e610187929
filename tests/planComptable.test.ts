/*
 * These tests drive the accounting pages in a real browser and check the outcome both on screen
 * and in the platform's store. The first follows one account from creation to deletion. The second
 * adds a year, a period, a tax and a supplier, then reads the cash and asset pages. Both get their
 * short verbs from one helper bound to the page. The steps depend on order: later ones reuse
 * records and half-filled forms left by earlier ones, and a wait for visible text comes before the
 * store is read.
 */
import { accounts } from "@platform/areas/comptabilite/books/collections";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { loadAddress } from "./helpers/steps";
import { phone } from "./helpers/testSettings";

/**
 * A label goes into the pattern unescaped, with an optional star at its end for required fields.
 * "Code" therefore matches "Code" and "Code*" but not "Code du compte 4458".
 */
const handsOn = (page: Page) => ({
  press: (name: string) => page.getByRole("button", { name, exact: true }).click(),
  fill: (label: string, text: string) => page.getByLabel(new RegExp(`^${label}\\*?$`)).fill(text),
  // The option is sought on the whole page, not inside the field, so only one list may be open at
  // a time.
  choose: async (label: string, option: string) => {
    await page.getByLabel(new RegExp(`^${label}\\*?$`)).click();
    await page.getByRole("option", { name: option, exact: true }).click();
  },
  row: (text: string) => page.locator("tbody tr").filter({ hasText: text }),
  /** For the pages that no link leads to, or only through a menu that depends on the width. */
  open: (path: string) => loadAddress(page, `/espace/comptabilite/${path}`),
});

test("an account is created, edited in its row and on its page, then deleted", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/comptabilite/accounts", { viewport: phone });
  const { press, fill, choose, row, open } = handsOn(page);
  // Reads the store afresh at each call. It searches by name because the code changes during the
  // test while the name stays the same.
  const stored = () => ownedBy(application.platform.store, demo.epicerie)(accounts).find({ name: "TVA sur acomptes" });

  await press("Nouveau compte");
  // 4457 is already taken, so the first attempt is refused. Only the code is typed again
  // afterwards, which shows that the refusal keeps the other fields.
  await fill("Code", "4457");
  await fill("Nom", "TVA sur acomptes");
  await fill("Classe", "4");
  await choose("Type de compte", "Dettes à court terme");
  await choose("Compte parent", "445 — Taxes sur le chiffre d’affaires");
  await press("Créer le compte");
  await page.getByText("Un autre compte porte déjà ce code.").waitFor();
  await fill("Code", "4458");
  await press("Créer le compte");

  const search = page.getByPlaceholder("Code, nom ou type");
  await search.fill(" ACOMPTES dettes ");
  // The search words come in another case, with outer spaces, and from two columns: the name and
  // the type. Comparing the whole array also proves that no other row is left.
  await expect.poll(() => page.locator("tbody td:first-child").allInnerTexts()).toEqual(["— — 4458"]);
  const created = stored();
  // No step above enters a normal balance, so the credit side was set without the user.
  expect(created?.normalBalance).toBe("credit");

  await press("Actions compte 4458");
  await page.getByRole("menuitem", { name: "Modifier" }).click();
  // Who corrects the search meanwhile goes on in it when it shows the row again.
  for (const text of ["ACOMPTE?", "ACOMPTES"]) await search.fill(text);
  await page.getByLabel("Code du compte 4458").waitFor();
  // The row's edit field is back by now. It must not have pulled the focus out of the search.
  expect(await search.evaluate((field) => field.matches(":focus"))).toBe(true);
  await fill("Code du compte 4458", "101");
  await page.keyboard.press("Enter");
  await page.locator("tbody").getByText("Un autre compte porte déjà ce code.").waitFor();
  await fill("Code du compte 4458", "4459");
  await page.getByLabel("Autorisé").check();
  // The menu still goes by 4458, although 4459 is already typed: the row keeps its stored code
  // until it is saved.
  await press("Actions compte 4458");
  await page.getByRole("menuitem", { name: "Enregistrer" }).click();
  // Text typed in an input doesn't count as the row's text, so this matches only once the row is
  // shown with its saved code.
  await row("4459").waitFor();
  // Comparing the whole record shows that the edit changed the code and the reconciliation setting
  // and nothing else.
  expect(stored()).toEqual({ ...created, code: "4459", reconciliationEnabled: true });

  await open(`accounts/${created?.accountId}`);
  await press("Modifier");
  // Without the exact match, "Actif" would also be found inside "Inactif".
  await page.getByLabel("Actif", { exact: true }).uncheck();
  await press("Enregistrer");
  await page.getByText("Inactif", { exact: true }).waitFor();
  await press("Supprimer");
  await press("Annuler");
  await press("Supprimer");
  // The confirmation has been opened, cancelled and opened again by now, and none of that may
  // delete the account.
  expect(stored()).toBeDefined();
  await press("Supprimer le compte");
  await page.getByRole("heading", { name: "Plan comptable" }).waitFor();
  expect(stored()).toBeUndefined();
});

test("a year, a period, a tax and a supplier are added; cash and assets are read", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/comptabilite/settings/periods");
  const { press, fill, choose, row, open } = handsOn(page);
  const createSpan = async (name: string, start: string, end: string) => {
    await fill("Nom", name);
    await fill("Début", start);
    await fill("Fin", end);
    await press("Créer");
  };

  await press("Nouvel exercice");
  await createSpan("Exercice 2090", "2090-01-01", "2090-12-31");
  await row("Exercice 2090").waitFor();
  await press("Nouvelle période");
  // The year is left out on purpose. After the refusal only the year is chosen, so the name and
  // dates must have been kept.
  await createSpan("Premier trimestre", "2090-01-01", "2090-03-31");
  await page.getByText("Sélectionnez un exercice comptable.").waitFor();
  await choose("Exercice", "Exercice 2090");
  await press("Créer");
  await page.getByText("Période créée.").waitFor();
  await press("Nouvelle période");
  await choose("Exercice", "Exercice 2090");
  // March falls within the first quarter, from 1 January to 31 March, so the second period is
  // refused and its form stays filled.
  await createSpan("Mars", "2090-03-01", "2090-03-31");
  await page.getByText("Ces dates chevauchent celles de la période « Premier trimestre ».").waitFor();
  expect(await page.getByLabel(/^Nom/).inputValue()).toBe("Mars");

  await open("taxes");
  await press("Nouvelle taxe");
  // Two spaces count as an empty code.
  await fill("Code", "  ");
  await fill("Nom", "Taux réduit");
  // The shared fill can't be used here: in its pattern the parentheses would form a group, and
  // "Taux (%)" would not match itself.
  await page.getByLabel("Taux (%)").fill("19.25");
  await press("Enregistrer");
  await page.getByText("Le code et le nom sont obligatoires.").waitFor();
  await fill("Code", "TVA19");
  // Closed and opened again, the form still holds what was typed.
  await press("Fermer");
  await press("Nouvelle taxe");
  await press("Enregistrer");
  await press("Créer la taxe");
  // "Vente" and "Pourcentage · par document" were never chosen, so they are the form's defaults.
  // The rate typed as 19.25 is shown with a comma.
  expect(await row("TVA19").innerText()).toMatch(/Taux réduit\s+Vente\s+19,25\s%\s+Pourcentage · par document/);

  await open("suppliers");
  await press("Ajouter");
  await fill("Partenaire", "Vanille de Sambava");
  await page.getByRole("option", { name: /« Vanille de Sambava »/ }).click();
  await page.getByRole("dialog").locator("[type=submit]").click();
  // The limit belongs to the form behind the dialog, so the dialog has to be gone first.
  await page.getByRole("dialog").waitFor({ state: "detached" });
  await fill("Limite de crédit", "5");
  // A limit that was typed and then emptied must be stored as undefined, not as 0 or 5.
  await fill("Limite de crédit", "");
  await press("Enregistrer");
  await row("Vanille de Sambava").getByText("Non définie").waitFor();
  await page.getByRole("link", { name: "Vanille de Sambava" }).click();
  await page
    .locator("dt:text('Solde échu') + dd")
    .getByText(/^0\sAr$/)
    .waitFor();

  await open("cash");
  await row("Caisse ouverte").getByText("Boutique d’Analakely · Lot II M 45, Analakely").waitFor();
  await page.getByText(/écart de -500\sAr au comptage du/).waitFor();
  await open("assets");
  await row("Vitrine réfrigérée 2 m")
    .getByText(/^7\s280\s000$/)
    .waitFor();
});
