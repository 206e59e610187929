/*
 * Runs the shared page checks on the sales and invoicing pages, then follows documents through
 * their states from the lists. `firstRowWith` picks a row by its status and `choose` opens that
 * row's menu, so a step depends on the status the step before it left behind. The payment test
 * also compares the dashboard's totals before and after.
 */
import type { Locator, Page } from "playwright";
import { expect } from "vitest";
import facturationPages from "@/business/facturation/pages";
import ventesPages from "@/business/ventes/pages";
import { test } from "./helpers/journey";
import { testEveryPage } from "./helpers/testEveryPage";
import { desk, phone } from "./helpers/testSettings";

testEveryPage("ventes", ventesPages);
testEveryPage("facturation", facturationPages);

/**
 * The locator is evaluated anew at each use: once a document changes status, the same call finds
 * another row.
 */
const firstRowWith = (page: Page, status: string) =>
  page.locator("tbody tr", { has: page.getByText(status, { exact: true }) }).first();

const choose = async (row: Locator, item: string) => {
  await row.getByRole("button", { name: /^Actions sur/ }).click();
  // The menu is looked up in the whole page, not in the row.
  await row.page().getByRole("menuitem", { name: item, exact: true }).click();
};

/** The demo grocery counts in ariary, without decimals. */
const amountIn = async (element: Locator) => Number((await element.innerText()).replace(/\D/g, ""));

test("from the lists, a draft is deleted and a quote becomes an issued invoice", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/ventes", { viewport: phone });
  // The table's declared row count is read instead of counting `tr` elements, which would give
  // just the rows present in the page.
  const rowCount = async () => Number(await page.locator("table").getAttribute("aria-rowcount"));
  const before = await rowCount();

  await choose(firstRowWith(page, "Brouillon"), "Supprimer brouillon");
  // The question is first answered with no, and the draft must survive that.
  await page.getByRole("button", { name: "Annuler" }).click();
  await choose(firstRowWith(page, "Brouillon"), "Supprimer brouillon");
  // The second press must not reach the dock behind the question.
  await page.getByRole("button", { name: "Supprimer le brouillon" }).dblclick();
  await page.getByText("Brouillon supprimé.").waitFor();
  // One less in total: neither the declined question nor the double press removed a draft of its
  // own.
  await expect.poll(rowCount).toBe(before - 1);

  // The quote goes from “Envoyé” to “Commande confirmée”, and that new status is how the next step
  // finds a row to invoice.
  await choose(firstRowWith(page, "Envoyé"), "Confirmer");
  await page.getByText("Commande confirmée.").waitFor();
  await choose(firstRowWith(page, "Commande confirmée"), "Facturer");
  await page.waitForURL(/\/espace\/facturation\/factures\/\d+\?returnTo=/);
  await page.getByRole("button", { name: "Valider la facture" }).click();
  await page.getByText("Facture validée.").waitFor();
  await page.setViewportSize(desk);
  await page.getByRole("link", { name: "Factures", exact: true }).click();
  await page.locator("tbody tr").first().getByText("Validée").waitFor();
});

test("the rest of an invoice is paid, and the list and the dashboard agree", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/facturation");
  await page.locator("a[href='/espace/dashboard/facturation']:visible").click();
  const figure = (label: string) => amountIn(page.locator(".metric-card", { hasText: label }).locator("strong"));
  const figures = async () => [await figure("Montant encaissé"), await figure("Reste à encaisser")] as const;
  const [collected, outstanding] = await figures();

  await page.goBack();
  // The invoice is searched by its number, because its status is about to change and would no
  // longer lead to it.
  const number = await firstRowWith(page, "Paiement partiel").locator("td").first().innerText();
  await page.getByRole("searchbox").fill(number);
  const row = page.locator("tbody tr");
  await expect.poll(() => row.count()).toBe(1);
  // The digits alone are kept, so an amount shown as “125 000 Ar” is read as 125000.
  const due = await amountIn(row.locator("[data-label=Reste]"));
  // With nothing due, the comparison of the totals at the end would hold even if no payment were
  // recorded.
  expect(due).toBeGreaterThan(0);

  await choose(row, "Encaisser");
  // No amount is typed: the form itself has to propose the whole rest, or the row would not become
  // “Payée”.
  await page.getByRole("button", { name: "Enregistrer le paiement" }).click();
  await row.getByText("Payée", { exact: true }).waitFor();
  expect(await amountIn(row.locator("[data-label=Reste]"))).toBe(0);
  await choose(row, "Numéro du reçu");
  await page.getByText(/porte le reçu REC-\S+\./).waitFor();

  // Forward leads to the dashboard that `goBack` left, whose figures have to be fetched again,
  // hence the poll. With 40 000 due, 100 000 collected and 90 000 outstanding must become 140 000
  // and 50 000.
  await page.goForward();
  await expect.poll(figures).toEqual([collected + due, outstanding - due]);
});

test("the address of a sale whose id isn't a number says so", async ({ application }) => {
  // `%2F` is an encoded slash, so “../audit” arrives as a single segment in the place of the id.
  // It must be refused there, not become part of a path.
  const page = await application.openInEspace("hanta", "/espace/ventes/..%2Faudit/edit");
  await page.getByText("L’identifiant de la vente est invalide.").waitFor();
});
