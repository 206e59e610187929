/*
 * Moves one product in and out of stock through the interface and checks that the pages showing
 * its quantity agree. The product starts at zero, so the expected figures follow from the test's
 * own movements. After each step `readStock` visits five pages and its result is compared with
 * `stockOf`, while `expectLatestMove` checks the newest line of the journal and its audit trail. A
 * second test cancels an existing adjustment on a phone-sized screen.
 */
import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { scanByHand } from "./helpers/scanByHand";
import { follow, loadAddress, press } from "./helpers/steps";
import { phone } from "./helpers/testSettings";

/** Sold out in the demo data. */
const vanilla = { produitId: 19, name: "Vanille de Sambava, 3 gousses", barcode: "2002610003011" };

const openAnew = (page: Page, path: string) => loadAddress(page, `/espace/inventaire/${path}`);

const choose = async (page: Page, label: RegExp, option: RegExp) => {
  await page.getByLabel(label).click();
  await page.getByRole("option", { name: option }).click();
};

/**
 * Finds the `dd` directly after the `dt` with exactly this text, so “Stock” would not match “Stock
 * total”.
 */
const figure = (page: Page, label: string) => page.locator(`dt:text-is("${label}") + dd`).innerText();

const availableOnDashboard = async (page: Page) => {
  await openAnew(page, "dashboard");
  const text = await page.getByRole("article").filter({ hasText: "Stock disponible" }).locator("strong").innerText();
  // Turns a French figure into a number: “1 234,5” becomes “1234,5”, then 1234.5. `\s` also covers
  // the no-break spaces used between thousands.
  return Number(text.replace(/\s/g, "").replace(",", "."));
};

/** The vanilla's stock as each page gives it. */
const readStock = async (page: Page, othersStock: number) => {
  // The dashboard adds up the whole stock, so what the other products account for is taken off.
  const stock: Record<string, unknown> = { dashboard: (await availableOnDashboard(page)) - othersStock };
  for (const path of ["receptions", "transferts"]) {
    await openAnew(page, `${path}?produitId=${vanilla.produitId}`);
    stock[path] = await figure(page, "Disponible");
  }
  for (const path of ["depots/1", "depots/2"]) {
    await openAnew(page, path);
    await page.getByRole("searchbox").fill(vanilla.barcode);
    // Until the search has taken effect the table may still list other products. One row is left
    // where the depot holds the vanilla, and none is accepted too, as the depot may not have it.
    await expect.poll(() => page.locator("tbody tr").count()).toBeLessThan(2);
    // Joined, no cells give an empty string, and that is how a depot without the vanilla reads.
    stock[path] = (await page.locator("td[data-label=Stock]").allInnerTexts()).join();
  }
  return stock;
};

/**
 * What `readStock` should return for the quantities in the two depots. `stockOf(12, 0)` expects 12
 * on the dashboard, “12” on the reception and transfer pages, “12” in the first depot and an empty
 * string in the second, since `0 || ""` gives the latter.
 */
const stockOf = (main: number, shop: number) => ({
  dashboard: main + shop,
  receptions: `${main + shop}`,
  transferts: `${main + shop}`,
  "depots/1": `${main || ""}`,
  "depots/2": `${shop || ""}`,
});

const expectLatestMove = async (page: Page, row: RegExp, audit: string[]) => {
  await openAnew(page, "mouvements");
  const latest = page.locator("tbody tr").first();
  // `textContent` puts nothing between the cells, which is why the patterns run the columns
  // together, as in “Dépôt principal12Validé”.
  expect(await latest.textContent()).toMatch(row);
  await latest.getByRole("button").first().click();
  const entries = page.getByRole("complementary", { name: "Audit du mouvement" }).getByRole("listitem");
  await entries.first().waitFor();
  // The whole list is compared: the number of entries and their order count, the latest one first.
  expect(await entries.allInnerTexts()).toEqual(audit.map((text) => expect.stringContaining(text)));
};

test("all pages agree after a reception, a transfer and a cancellation", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/inventaire");
  // Taken before any movement. The vanilla is sold out at this point, so the entire figure belongs
  // to the other products.
  const othersStock = await availableOnDashboard(page);
  const received = page.getByLabel(/^Quantité reçue/);
  const fillReception = async (quantity: string) => {
    await openAnew(page, "receptions");
    await page.getByRole("button", { name: "Scanner un produit" }).click();
    await page.getByRole("dialog", { name: "Scanner un produit" }).waitFor();
    // Stands in for the camera: the barcode is handed over inside the page once the scanner's
    // dialog is open.
    await page.evaluate(scanByHand, vanilla.barcode);
    await page.getByText(vanilla.name, { exact: true }).waitFor();
    await choose(page, /^Dépôt de réception/, /Dépôt principal/);
    await received.pressSequentially(quantity);
  };
  const saveReception = async () => {
    // The second press must not record the goods again; 24 instead of 12 would show in the stock.
    await page.getByRole("button", { name: "Enregistrer la réception" }).dblclick();
    await page.getByText("Réception de stock enregistrée.").waitFor();
  };

  // The panes keep the reception, which opens again as it was left: typed anew, the goods would be received twice.
  await fillReception("12");
  // The form is left and reopened in several ways before it is saved. Nothing is typed again, so
  // saving works only if the depot and the quantity were kept.
  await press(page, "Vue scindée");
  await press(page, "Quitter la vue scindée");
  await follow(page, "CRM");
  await follow(page, "Inventaire");
  await press(page, "Réceptionner");
  await saveReception();
  await press(page, "Vue scindée");
  await page.getByRole("button", { name: "Fermer le module 1" }).waitFor();
  // Once saved, the reception must not come back in the reopened panes.
  expect(await received.inputValue()).toBe("");
  await expect.poll(() => figure(page, "Stock total")).toBe("12");
  expect(await readStock(page, othersStock)).toEqual(stockOf(12, 0));
  await expectLatestMove(page, /^RéceptionVanille.*Dépôt principal12Validé/, ["Réception enregistrée : 12"]);

  await openAnew(page, `transferts?produitId=${vanilla.produitId}`);
  await choose(page, /^Dépôt source/, /Dépôt principal/);
  await choose(page, /^Dépôt destination/, /Réserve de la boutique/);
  const transfer = async (quantity: string, outcome: string) => {
    await page.getByLabel(/^Quantité transférée/).fill(quantity);
    await page.getByRole("button", { name: "Enregistrer le transfert" }).click();
    // What was refused stands in the form and, for a moment, over the page.
    await page.getByText(outcome).first().waitFor();
  };
  // One more than the depot holds: it is refused, and the form keeps its depots for the next
  // attempt with 5.
  await transfer("13", "Stock insuffisant : il reste 12");
  await press(page, "Reprendre");
  await transfer("5", "Transfert de stock enregistré.");
  // Of 12, 5 went to the shop: 7 and 5, with the total still 12.
  expect(await readStock(page, othersStock)).toEqual(stockOf(7, 5));
  await expectLatestMove(page, /Dépôt principal -> Réserve de la boutique5Validé/, ["Transfert enregistré : 5"]);

  await fillReception("30");
  await saveReception();
  await openAnew(page, "mouvements");
  const latest = page.locator("tbody tr").first();
  await latest.getByRole("button", { name: "Annuler" }).click();
  await page.getByRole("button", { name: "Annuler le mouvement" }).click();
  await latest.getByText("Annulé").waitFor();
  // The 30 received are gone again, so the figures are those from before the reception.
  expect(await readStock(page, othersStock)).toEqual(stockOf(7, 5));
  // A cancelled movement stays in the journal with its quantity, and its trail keeps the reception
  // beneath the cancellation.
  await expectLatestMove(page, /30Annulé/, ["Mouvement annulé : 30", "Réception enregistrée : 30"]);
});

test("an adjustment is opened and cancelled, and its list shows it", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/inventaire/ajustements", { viewport: phone });
  await page.getByRole("button", { name: "Farine de blé 1 kg" }).click();
  await page.getByRole("heading", { name: "Ajustement de stock" }).waitFor();
  // This adjustment comes with the demo data. Its quantity is negative, as it took goods out.
  expect(await figure(page, "Quantité")).toBe("-2");

  await page.getByRole("button", { name: "Annuler" }).click();
  await page.getByRole("button", { name: "Annuler le mouvement" }).click();
  await expect.poll(() => figure(page, "Statut")).toContain("Annulé");
  // Back by the link, where the list must show the new status.
  await page.getByRole("link", { name: "Retour", exact: true }).click();
  await page.locator("tbody tr").filter({ hasText: "Farine" }).getByText("Annulé").waitFor();
});
