/*
 * Follows one new Wi-Fi plan from its creation to the sale of its tickets, their printing in a
 * batch and their export. The steps form one long test and build on each other: the plan's limits
 * allow the first ticket, and the batch supplies the cards that are printed, exported and sold at
 * the end. In between, answers are lost and another counter sells first, to see that a sale counts
 * once. Results are checked on the page, in the platform's store, and in the PDF and CSV files
 * produced.
 */
import { readFile } from "node:fs/promises";
import { wifiBatches, wifiSales, wifiVouchers } from "@platform/areas/wifi/collections";
import { sellVoucher } from "@platform/areas/wifi/tickets/saleRoutes";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import Papa from "papaparse";
import type { Route } from "playwright";
import { expect } from "vitest";
import { readPdf } from "./helpers/files/pdfFaults";
import { readQrCodes } from "./helpers/files/readQrCodes";
import { test } from "./helpers/journey";
import { applicationUrl } from "./helpers/testSettings";

test("a new plan is sold at the counter, then printed as a batch and exported", async ({ application }) => {
  // Reads the same workspace in the store that the page below has open, so both sides of a sale
  // can be compared.
  const own = ownedBy(application.platform.store, demo.cafe);
  const page = await application.openInEspace("hanta", "/espace/wifi/plans", { sousDomaine: "cafe-reseau" });
  const dialog = page.getByRole("dialog");
  const button = (name: string) => page.getByRole("button", { name, exact: true }).first();
  const choose = async (label: RegExp, option: RegExp) => {
    await page.getByRole("combobox", { name: label }).click();
    await page.getByRole("option", { name: option }).click();
  };
  // Sells a ticket that already exists, picked by the start of its code, instead of creating one.
  const sellCard = async (code: RegExp) => {
    await page.getByRole("combobox", { name: /^Ticket prêt/ }).click();
    await page.getByRole("option", { name: code }).first().click();
    await button("Vendre un ticket prêt").click();
  };
  // Changes the address without loading the page anew. `pushState` fires no event by itself, so
  // `popstate` is sent by hand for the router to notice, and `idx` goes up by one to keep the
  // entry's position in the history right.
  const goTo = (path: string) =>
    page.evaluate((address) => {
      history.pushState({ ...history.state, idx: history.state.idx + 1 }, "", address);
      dispatchEvent(new PopStateEvent("popstate"));
    }, path);
  let printCount = 0;
  // Replaces the browser's own `print`, which would open a dialog that the test can't answer. The
  // replacement just counts the calls.
  await page.exposeFunction("print", () => printCount++);
  /** Presses a print button, and reads each page of what would be printed. */
  const print = async (name: string) => {
    const before = printCount;
    await button(name).click();
    // Exactly one more: a press that printed twice would go past this number and fail.
    await expect.poll(() => printCount).toBe(before + 1);
    // `page.pdf` applies the print styles, so this is the paper as the customer would get it.
    const pdf = await page.pdf({ format: "A4" });
    // The pieces of a page are joined and stripped of white space, as the PDF may break words
    // anywhere. The expected texts are therefore written without spaces.
    const texts = (await readPdf(pdf)).map((pieces) =>
      pieces
        .map(({ text }) => text)
        .join("")
        .replace(/\s/g, ""),
    );
    // `readQrCodes` counts pages from 1, the array from 0.
    return Promise.all(texts.map(async (text, index) => ({ text, qrCodes: await readQrCodes(pdf, index + 1) })));
  };

  // A plan, and its limits on one router.
  await button("Nouveau plan").click();
  await page.getByLabel(/^Nom du plan/).fill("Matinée");
  await page.getByLabel(/^Code du plan/).fill("MATIN");
  await page.getByLabel(/^Prix du plan/).fill("250000");
  await button("Créer le plan").click();
  await button("Actions sur le plan Matinée").click();
  await page.getByRole("menuitem", { name: "Durée, quota et débits" }).click();
  await choose(/^Routeur à configurer/, /Routeur de la salle/);
  await page.getByLabel("Validité (minutes)").fill("240");
  await button("Enregistrer sur le routeur").click();
  await page.getByText("Configuration du tarif enregistrée").waitFor();
  await button("Fermer").click();

  // A ticket for it: refused on the router that lacks the limits, which can be entered there; sold on the other.
  await goTo("/espace/wifi?siteId=99");
  // Site 99 isn't one of the workspace's, so the page is expected to settle on site 1.
  await page.waitForURL(`${applicationUrl}/espace/wifi?siteId=1`);
  await button("Créer un ticket").click();
  await choose(/^Tarif/, /Matinée/);
  await choose(/^Routeur en ligne/, /terrasse/);
  await button("Créer et afficher le QR code").click();
  await dialog.getByText("Renseignez les durées, quotas et débits").waitFor();
  await button("Durée, quota et débits").click();
  const limits = page.getByRole("dialog", { name: "Configuration · Routeur de la terrasse" });
  await limits.getByRole("combobox", { name: "Tarif" }).getByText("Matinée · MATIN · non configuré").waitFor();
  // The other router’s limits are offered.
  expect(await limits.getByLabel("Validité (minutes)").inputValue()).toBe("240");
  await limits.getByRole("button", { name: "Fermer" }).click();
  await choose(/^Routeur en ligne/, /salle/);
  await button("Créer et afficher le QR code").click();
  // The 240 minutes entered for this router, shown as hours.
  await dialog.getByText("Validité : 4 h").waitFor();
  await button("Enregistrer la vente").dblclick();
  await dialog.getByText(/^Vente enregistrée : /).waitFor();
  // The double press made one sale. 250 000 is the new plan's price, which singles it out.
  expect(own(wifiSales).where({ amount: 250_000 })).toHaveLength(1);
  expect(await print("Imprimer le ticket")).toEqual([
    {
      text: expect.stringMatching(/^Caféd’AntsahavolaMatinée.*UNIT-/),
      qrCodes: [expect.any(String), expect.any(String)],
    },
  ]);

  // A ticket whose answer was lost is there to be sold, and the next customer gets another one.
  await button("Autre ticket").click();
  await application.loseNextAnswer(
    page,
    (request) => request.method() === "POST" && request.url().endsWith("/vouchers"),
  );
  // The platform creates the ticket, but the page never gets the answer. The ticket must then be
  // on offer among those ready to sell.
  await button("Créer et afficher le QR code").click();
  await sellCard(/^UNIT-/);
  await dialog.getByText(/^Vente enregistrée : /).waitFor();
  await button("Autre ticket").click();
  await button("Créer et afficher le QR code").click();
  // A ticket not yet sold: the one just sold was not handed out a second time.
  await dialog.getByText("Ce ticket n’est pas encore vendu.").waitFor();

  // The answer to the next sale is lost: it is sent again, and counts once.
  await button("Autre ticket").click();
  await choose(/^Tarif/, /Journée/);
  const salesBefore = own(wifiSales).all().length;
  await application.loseNextAnswer(page, (request) => request.method() === "POST" && request.url().endsWith("/sales"));
  await sellCard(/^JOUR-/);
  await button("Enregistrer la vente").click();
  await dialog.getByText(/^Vente enregistrée : /).waitFor();
  // The sale reached the platform twice, the lost attempt and its repeat, and one record was
  // added.
  expect(own(wifiSales).all()).toHaveLength(salesBefore + 1);

  // Another counter is quicker: its customer’s card is not offered here.
  await button("Autre ticket").click();
  // Sells the very ticket named in the page's request just before letting that request through, so
  // the platform finds it already sold.
  const sellElsewhere = (route: Route) => {
    sellVoucher(own, 1, route.request().postDataJSON());
    return route.fallback();
  };
  // `times: 1` confines this to the next sale; later ones go straight to the platform.
  await page.route("**/sales", sellElsewhere, { times: 1 });
  await sellCard(/^JOUR-/);
  await dialog.getByText("Ce ticket a déjà été vendu.").waitFor();
  expect(await button("Enregistrer la vente").count()).toBe(0);

  // Without its card a new ticket has shown no code: the list must find it.
  await page.route("**/print", (route) => route.abort(), { times: 1 });
  await button("Créer et afficher le QR code").click();
  await button("Voir le ticket créé").click();
  // One row and no more: the list opens on the ticket that was just created.
  await expect.poll(() => page.locator("tbody tr").allInnerTexts()).toEqual([expect.stringContaining("UNIT-")]);

  await goTo("/espace/wifi/dashboard");
  // Two sales at 250 000 make 500 000. `\s` accepts the no-break space between the thousands.
  await page
    .getByText(/500\s000/)
    .first()
    .waitFor();

  // A batch, followed until its router has it.
  await goTo("/espace/wifi/sites/1/voucher-batches");
  await button("Nouveau lot").click();
  await choose(/^Plan/, /Matinée/);
  await choose(/^Routeur en ligne/, /salle/);
  await page.getByLabel(/^Nom du lot/).fill("Matins de mars");
  await button("Générer et provisionner").click();
  // The row is awaited until its ten tickets are ready and none is pending, so printing doesn't
  // start too early.
  await page.getByRole("row", { name: /Matins de mars.*10\sdisponibles.*10\sréussis · 0\sen\sattente/ }).waitFor();

  // Each page of its sheet holds whole cards and nothing else, and their QR codes say what they say.
  const { batchId } = own(wifiBatches).find({ name: "Matins de mars" }) ?? expect.fail("No batch");
  const vouchers = own(wifiVouchers).where({ batchId });
  await page.getByRole("button", { name: "Matins de mars" }).click();
  // The tenth and last ticket of the batch: once it is listed, the sheet can be printed in full.
  await page.getByRole("row", { name: vouchers[9]?.publicCode }).waitFor();
  const sheets = await print("Imprimer la planche");
  // More than one page is needed for the check of cards at a page break to mean anything.
  expect(sheets.length).toBeGreaterThan(1);
  // One card, from the shop's name to the scanning instruction and an optional line of assistance.
  // It ends where the next card or the page's end follows. The two groups catch the Wi-Fi key and
  // the access code.
  const wholeCard =
    /Caféd’AntsahavolaMatinée.*?CléWi-Fi:(\w{12})Coded’accès(WIFI-\w{8}).*?scannezceQRcode\.(?:Assistance:.*?)?(?=Caféd’Antsahavola|$)/g;
  const printedCodes = sheets.flatMap(({ text, qrCodes }) => {
    // With the whole cards taken out nothing may remain; a card cut in two by a page break would
    // leave its text here.
    expect(text.replace(wholeCard, "")).toBe("");
    const cards = [...text.matchAll(wholeCard)];
    // Two codes for each card, in the order of the cards: first the one that joins the network,
    // then the one that opens the login page. Both must carry the key and code printed beside
    // them.
    expect(qrCodes).toEqual(
      cards.flatMap(([, key, code]) => [`WIFI:T:WPA;S:Café Réseau;P:${key};;`, `http://10.5.1.1/login?code=${code}`]),
    );
    return cards.map(([, key, code]) => [key, code]);
  });
  // The same order and number as in the store, so no ticket is missing or printed twice.
  expect(printedCodes).toEqual(vouchers.map(({ wifiPassword, publicCode }) => [wifiPassword, publicCode]));

  // The list exports what its search finds, and prints one ticket as often as asked.
  await page.getByRole("link", { name: "Tickets", exact: true }).first().click();
  await page.getByRole("heading", { name: "Tickets Wi‑Fi" }).waitFor();
  // The spaces and small letters are deliberate: the search has to find “WIFI-” all the same. The
  // ten rows are those of the batch, as the tickets sold singly begin with “UNIT-” or “JOUR-”.
  await page.getByRole("searchbox").fill(" wifi- ");
  await expect.poll(() => page.locator("tbody tr").count()).toBe(10);
  // The wait starts together with the press, so a quick download can't be missed.
  const [download] = await Promise.all([page.waitForEvent("download"), button("CSV").click()]);
  expect(download.suggestedFilename()).toBe("wifi-vouchers.csv");
  const csv = await readFile(await download.path(), "utf8");
  // The byte order mark tells spreadsheet programs that the file is UTF-8, without which accents
  // may come out wrong.
  expect(csv).toMatch(/^\uFEFF/);
  // Further columns are allowed, but the number of rows must match. The status is exported as the
  // word shown on the page, and an unused ticket has an empty expiry.
  expect(Papa.parse(csv, { header: true, delimiter: ";" }).data).toMatchObject(
    vouchers.map(({ publicCode }) => ({ publicCode, status: "Disponible", expiresAt: "" })),
  );
  // The first printing ends before the second begins, and `print` insists on a new call each time.
  expect(await print("Imprimer")).toEqual(await print("Imprimer"));

  // The card in the customer’s hand is sold where it was found.
  await page.getByRole("searchbox").fill(vouchers[4]?.publicCode ?? "");
  await expect.poll(() => page.locator("tbody tr").count()).toBe(1);
  await button("Vendre").click();
  await button("Vendre un ticket prêt").click();
  await dialog.getByText(/^Vente enregistrée : /).waitFor();
  await dialog.getByRole("button", { name: "Fermer" }).click();
  // The row must change to “Vendu” in the list as it stands, with the search still in place.
  await page.locator("tbody tr").getByText("Vendu").waitFor();
});
