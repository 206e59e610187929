/*
 * Types faster than a slow network answers, in the chat, at goods reception and in the pipeline
 * form, and checks that nothing is lost, doubled or mixed up. `slowDown` delays the network after
 * each page has loaded, and the function it returns lifts the delay before the next page is
 * opened. Messages and receptions are checked in the platform's store, stages in the form's
 * fields.
 */
import { articles } from "@platform/areas/business/articles/articleRecords";
import { type StoredMove, stockMoves } from "@platform/areas/business/inventaire/stock";
import { messagesOf } from "@platform/areas/messaging/messagesThreads";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { loadAddress } from "./helpers/steps";

/** Gives the page a phone's network, once it has loaded. */
const slowDown = async (page: Page) => {
  const browser = await page.context().newCDPSession(page);
  // -1 leaves the throughput unlimited, so the 300 ms of latency alone slow the page. The
  // emulation lasts as long as this session, hence the detaching.
  const speed = { downloadThroughput: -1, uploadThroughput: -1 };
  await browser.send("Network.emulateNetworkConditions", { offline: false, latency: 300, ...speed });
  return () => browser.detach();
};

test("who types without waiting for answers has each message, each reception and each stage recorded as typed", async ({
  application,
}) => {
  const { store } = application.platform;
  const own = ownedBy(store, demo.epicerie);
  const page = await application.openInEspace("hanta", "/espace/messages/3");
  const type = (text: string, delay = 100) => page.keyboard.type(text, { delay });

  await page.getByRole("textbox", { name: "Message" }).click();
  let speedUp = await slowDown(page);
  // At 100 ms a key, “Non” is already typed when the answer to “Oui” can arrive, 300 ms after its
  // Enter.
  await type("Oui\nNon\n12 sacs\n");
  await expect
    .poll(() =>
      messagesOf(store, 3)
        .slice(-3)
        .map(({ content }) => content),
    )
    .toEqual(["Oui", "Non", "12 sacs"]);

  await speedUp();
  await loadAddress(page, "/espace/inventaire/receptions");
  await page.getByLabel(/^Dépôt de réception/).click();
  await page.getByRole("option", { name: /Dépôt principal/ }).click();
  const goods = own(articles)
    .all()
    .filter(({ barcode }) => barcode)
    .slice(0, 3);
  const formerMoves = own(stockMoves).all().length;
  // Four receptions of three articles, as the first one comes twice. The quantities 355 to 358 all
  // differ, so each record can be matched to what was typed.
  const receptions = [...goods, ...goods.slice(0, 1)].map(({ id, barcode }, index) => ({
    id,
    barcode,
    quantity: 355 + index,
  }));
  speedUp = await slowDown(page);
  await page.getByLabel("Recherche produit").click();
  for (const { barcode, quantity } of receptions) {
    // At 12 ms a key the code is entered well within the latency, and the quantity follows without
    // a wait for the product to appear.
    await type(`${barcode}\n`, 12);
    await page.getByLabel(/^Quantité reçue/).click();
    await type(`${quantity}\n`);
  }
  const describe = ({ produitId, quantity }: StoredMove) => ({ id: produitId, quantity });
  // The platform may record them in another order than they were typed. Sorted by quantity, they
  // line up with `receptions` again, and a wrong pairing of product and quantity shows.
  await expect
    .poll(() =>
      own(stockMoves)
        .all()
        .slice(formerMoves)
        .map(describe)
        .sort((one, other) => one.quantity - other.quantity),
    )
    .toEqual(receptions.map(({ id, quantity }) => ({ id, quantity })));

  await speedUp();
  await loadAddress(page, "/espace/crm/pipelines");
  await page.getByLabel(/^Nom/).click();
  await slowDown(page);
  const stages = ["Vu", "RDV", "OK"];
  for (const stage of stages) {
    await page.getByLabel(/^Nom/).click();
    await type(`${stage}\n`);
  }
  // Here the order on the page counts: the last three fields must hold the stages as they were
  // typed.
  await expect
    .poll(() =>
      page
        .getByLabel(/^Libellé/)
        .evaluateAll((fields) => fields.slice(-3).map((field) => (field as HTMLInputElement).value)),
    )
    .toEqual(stages);
});
