/*
 * Checks quotes, orders and invoices from the client’s API down to the stored rows, on a platform
 * that each test starts for itself. Most steps go through ventesApi and facturationApi, as the
 * screens do; direct changes to the rows set up states that would take long to reach or that no
 * step gives. The helpers build one standard line and one standard quote, and a test overrides
 * just what it is about. Amounts and dates in 2020 are fixed, so totals, numbers and due dates can
 * be written out by hand.
 */
import { membres } from "@platform/core/accounts";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { isChangedSinceSent } from "@/business/commercial/audit/auditTexts";
import { facturationApi } from "@/business/commercial/facturationApi";
import { buildAutosavePayload, buildExplicitPayload } from "@/business/commercial/lines/savePayloads";
import { invoiceDetailToForm, salesDocumentToForm } from "@/business/commercial/lines/storedToForm";
import { loadCommercialDocumentPreview } from "@/business/commercial/preview/commercialDocumentPreview";
import type { DocumentLinePayload, DocumentVersion } from "@/business/commercial/records/documentLine";
import { type InvoicePayment, isIssuedInvoice } from "@/business/commercial/records/invoice";
import type { QuotePayload } from "@/business/commercial/records/salesDocument";
import { missingProductId } from "@/business/commercial/steps/missingProductId";
import { ventesApi } from "@/business/commercial/ventesApi";
import { articles } from "../articles/articleRecords";
import { warehouses } from "../inventaire/depots";
import { totalStock } from "../inventaire/stock";
import { partners } from "../partenaires/partnerRecords";
import { invoices } from "./invoices";
import { sales } from "./sales";
import { updateDraftsOf } from "./updateDraftsOf";

/**
 * Ids of rows that the test platform starts with: an article, then three taxes. The last one is
 * refused on a sale.
 */
const [rice, vat, exempt, withheld] = [1, 1, 3, 4];

/**
 * The amounts are chosen so that both the discount and the tax need rounding to the cent.
 */
const line = (changes: Partial<DocumentLinePayload> = {}): DocumentLinePayload => ({
  uid: "pose",
  articleId: null,
  description: "Pose",
  quantity: 3,
  unitPrice: 33.33,
  discountRate: 5,
  taxId: vat,
  ...changes,
});

/**
 * With autoSave on, a quote may still lack its customer or its lines; tests that save explicitly
 * turn it off.
 */
const quote = (changes: Partial<QuotePayload> = {}): QuotePayload => ({
  partnerId: 10,
  documentType: "quote",
  orderDate: "2020-03-01",
  validUntil: null,
  notes: "",
  lines: [line()],
  currency: "MGA",
  autoSave: true,
  ...changes,
});

const createQuote = (changes?: Partial<QuotePayload>) => ventesApi.createOrder(quote(changes), crypto.randomUUID());
/**
 * The quote’s own dates and type are sent along, and the invoice takes its two dates from
 * issueDate and dueDate.
 */
const createInvoice = (changes?: Partial<QuotePayload>, dueDate: string | null = null) =>
  facturationApi.createInvoice({ ...quote(changes), issueDate: "2020-03-01", dueDate }, crypto.randomUUID());

const payment = (amount: number): InvoicePayment => ({
  amount,
  method: "cash",
  paymentDate: "2020-03-09",
  currency: "MGA",
  notes: null,
  reference: null,
  receiptNumber: null,
});
const pay = (invoice: DocumentVersion, amount: number, paymentDate = "2020-03-09") =>
  facturationApi.pay(invoice, { ...payment(amount), paymentDate }, crypto.randomUUID());

/**
 * Must run before any call to the APIs. It gives direct access to the rows through own, and a
 * member whose raw calls show refusals as text.
 */
const start = async () => {
  const platform = await startTestPlatform();
  return { own: platform.own(), hanta: platform.become("hanta") };
};

test("an invoice that is opened and saved as it is keeps its dates and its lines", async () => {
  await start();
  // An invoice has no document type or validity date, and names its date differently. These are
  // taken out so that the payload rebuilt from the form can be compared whole.
  const { documentType, orderDate: issueDate, validUntil, ...content } = quote();
  const sent = { ...content, issueDate, dueDate: "2020-04-01" };
  const { id } = await facturationApi.createInvoice(sent, crypto.randomUUID());
  const { documentDate, currency, ...form } = invoiceDetailToForm(await facturationApi.detail(id));
  expect(buildAutosavePayload(form, currency, "facturation", documentDate)).toEqual(sent);
});

test("a draft whose line has no description yet can be previewed", async () => {
  await start();
  const { id } = await createQuote({ lines: [line({ description: "" })] });
  const { lines } = await loadCommercialDocumentPreview("salesOrder", String(id));
  expect(lines).toMatchObject([{ description: "", quantity: 3 }]);
});

test("a cashier’s quote becomes a paid invoice with the same cents, and each step is in its history", async () => {
  const { own } = await start();
  // Every member becomes a cashier, so the whole path below also proves that this role is enough
  // for each step.
  for (const { espaceMembreId } of own(membres).all()) own(membres).change(espaceMembreId, { role: "caissier" });
  const before = await facturationApi.dashboard();
  const { id } = await createQuote({ partnerId: null, lines: [] });
  await ventesApi.updateOrder({ id }, quote({ notes: "A" }));
  // The second line is blank and free. It must not reach the order: the confirmed lines are
  // compared with an array of one, and toMatchObject checks the length of arrays.
  await ventesApi.updateOrder({ id }, quote({ lines: [line(), line({ description: "", unitPrice: 0, quantity: 1 })] }));
  await ventesApi.send({ id });
  // 3 × 33.33 is 99.99. The 5 % discount, 4.9995, rounds to 5 and leaves 94.99; 20 % of that,
  // 18.998, rounds to 19, and 94.99 + 19 is 113.99.
  const totals = { subtotal: 99.99, discountTotal: 5, taxTotal: 19, total: 113.99 };
  expect(await ventesApi.confirm({ id })).toMatchObject({ ...totals, documentType: "order", lines: [{ taxRate: 20 }] });

  const invoice = await ventesApi.invoice({ id });
  expect(invoice).toMatchObject({ ...totals, status: "draft", number: null, partnerName: "Hôtel Les Jacarandas" });
  await facturationApi.issue({ id: invoice.id });
  await expect(facturationApi.receipt(invoice.id)).rejects.toThrow("aucun paiement");
  // 113.99 − 45.20 leaves 68.79. One cent more is refused next, and so is a payment dated in the
  // future.
  expect(await pay({ id: invoice.id }, 45.2)).toMatchObject({
    status: "partial",
    remainingAmount: 68.79,
  });
  await expect(pay({ id: invoice.id }, 68.8)).rejects.toThrow("Le paiement dépasse le reste dû");
  await expect(pay({ id: invoice.id }, 1, "2999-12-31")).rejects.toThrow("La date ne peut pas être dans le futur.");
  expect(await pay({ id: invoice.id }, 68.79)).toMatchObject({
    status: "paid",
    paidTotal: 113.99,
  });
  // The second number goes to the second accepted payment: the two refused in between used none.
  expect(await facturationApi.receipt(invoice.id)).toEqual({ receipt: { receiptNumber: "REC-2020-0002" } });

  // The demo data already has invoices, so the dashboard is compared with what it showed before.
  // The new invoice is fully paid and must leave the unpaid total unchanged.
  const after = await facturationApi.dashboard();
  expect(after.paidTotal - before.paidTotal).toBeCloseTo(113.99);
  expect(after).toMatchObject({ paid: before.paid + 1, unpaidTotal: before.unpaidTotal });
  const history = await ventesApi.audit({ entityType: "sales_order", entityId: id, limit: 20 });
  // The newest step comes first. The two updates in a row make a single entry.
  expect(history.map(({ action }) => action)).toEqual(["invoice", "confirm", "send", "update", "create"]);
});

test("a sent quote that is saved as it is doesn’t count as changed", async () => {
  await start();
  const { id } = await createQuote();
  await ventesApi.send({ id });
  const isChanged = async () => isChangedSinceSent(await ventesApi.audit({ entityType: "sales_order", entityId: id }));
  // The content is the same as when it was sent; only autoSave differs, and that must not count as
  // a change.
  await ventesApi.updateOrder({ id }, quote({ autoSave: false }));
  expect(await isChanged()).toBe(false);
  await ventesApi.updateOrder({ id }, quote({ notes: "Livraison vendredi" }));
  expect(await isChanged()).toBe(true);
});

test("a sent quote from before its lines had keys doesn’t count as changed either, whoever saves it", async () => {
  const { own, hanta } = await start();
  const { id } = await createQuote({ lines: [line(), line({ uid: "depose", description: "Dépose" })] });
  await ventesApi.send({ id });
  // Drops uid at every depth: JSON.stringify leaves out a property whose replacer returns
  // undefined.
  const withoutKeys = (value: object) =>
    JSON.parse(JSON.stringify(value, (key, field) => (key === "uid" ? undefined : field)));
  // Written straight to the row, to give the sale the shape of one stored without keys.
  own(sales).change(id, withoutKeys({ lines: own(sales).require(id).lines }));

  const { documentDate, currency, ...form } = salesDocumentToForm(await ventesApi.order(id));
  const payload = buildExplicitPayload(form, currency, "ventes", documentDate, null);
  // The same content is saved twice, first as the form builds it and then with its keys removed.
  // Neither may count as a change, although the stored lines have none.
  for (const sent of [payload, withoutKeys(payload)])
    expect(await hanta.call(`PUT /api/ventes/orders/${id}`, sent)).toMatchObject({ id });
  expect(isChangedSinceSent(await ventesApi.audit({ entityType: "sales_order", entityId: id }))).toBe(false);
});

test("a payment of the rest as it is shown settles an invoice, and one of 0 needs none", async () => {
  await start();
  const issue = async (unitPrice: number) => {
    // One unit, no discount and an exempt tax make the total equal to the unit price.
    const { id } = await createInvoice({ lines: [line({ quantity: 1, unitPrice, discountRate: 0, taxId: exempt })] });
    return facturationApi.issue({ id });
  };
  const { id } = await issue(877.5);
  await expect(pay({ id }, 879)).rejects.toThrow("Le paiement dépasse le reste dû");
  // 877.50 is shown rounded, as 878. Paying that settles the invoice, but only the 877.50 due is
  // recorded; 879 is more than the rounding allows.
  expect(await pay({ id }, 878)).toMatchObject({ status: "paid", paidTotal: 877.5 });
  // With nothing to pay, issuing alone makes the invoice paid.
  expect(await issue(0)).toMatchObject({ status: "paid", remainingAmount: 0 });
});

test("a step is refused once the document has changed since it was seen", async () => {
  await start();
  // Lets the clock move on, so that a document seen before a change can be told from the one after
  // it.
  const wait = () => new Promise((resolve) => setTimeout(resolve, 2));
  const refused = (step: Promise<unknown>) => expect(step).rejects.toThrow("Ce document vient de changer.");
  const seen = await createQuote();
  await wait();
  // Only the id is passed, so this save isn’t compared with a version that was seen. The steps
  // around it pass the whole document, which is what makes the check possible.
  const changed = await ventesApi.updateOrder({ id: seen.id }, quote({ notes: "Livraison vendredi" }));
  await refused(ventesApi.confirm(seen));
  const draft = await ventesApi.invoice(await ventesApi.confirm(changed));
  await wait();
  const issued = await facturationApi.issue(draft);
  await refused(facturationApi.cancel(draft));
  await refused(pay(draft, 1));
  // The same payment passes once it comes with the invoice as it now stands, so the refusal above
  // was about the version.
  await pay(issued, 1);
});

test("each action starts only from its statuses", async () => {
  const { own, hanta } = await start();
  const sale = await createQuote();
  const invoice = await createInvoice();
  // One body that suits every action, so a refusal comes from the status and not from a missing
  // field. The empty notes replace the null that the payment brings.
  const body = { ...quote(), ...payment(1), notes: "", issueDate: "2020-03-01", dueDate: null };
  const accepted: string[] = [];
  // An action in capitals is a method on the document itself; the others are posted to a path
  // under it. Any answer but “409 invalidState” is recorded, so a refusal for another reason shows
  // up in the list and fails the test.
  const attempt = async (from: string, path: string, action: string) => {
    const answer = await hanta.call(/^[A-Z]/.test(action) ? `${action} ${path}` : `POST ${path}/${action}`, body);
    if (answer !== "409 invalidState") accepted.push(`${action}: ${from} > ${answer?.status}`);
  };

  // DELETE comes last, and “draft” last among the statuses, because that one call succeeds and
  // removes the sale.
  for (const action of ["PUT", "send", "confirm", "to-quote", "cancel", "invoice", "DELETE"]) {
    for (const status of [
      "cancelled",
      "invoiced",
      "delivered",
      "partially_delivered",
      "confirmed",
      "quote_sent",
      "draft",
    ] as const) {
      // The status is forced before each attempt, so one action’s result doesn’t affect the next.
      // The number is cleared too, since a numbered draft can’t be deleted.
      own(sales).change(sale.id, { status, number: null });
      await attempt(status, `/api/ventes/orders/${sale.id}`, action);
    }
  }
  // splice(0) returns the list and empties it for the invoices below. After “invoice”, the status
  // is that of the new invoice, a draft; a deletion answers without one.
  expect(accepted.splice(0)).toEqual([
    ...["PUT: quote_sent > quote_sent", "PUT: draft > draft", "send: draft > quote_sent"],
    ...["quote_sent", "draft"].map((from) => `confirm: ${from} > confirmed`),
    ...["cancelled", "confirmed", "quote_sent"].map((from) => `to-quote: ${from} > draft`),
    ...["confirmed", "quote_sent", "draft"].map((from) => `cancel: ${from} > cancelled`),
    ...["delivered", "partially_delivered", "confirmed"].map((from) => `invoice: ${from} > draft`),
    "DELETE: draft > undefined",
  ]);

  for (const action of ["PUT", "issue", "back-to-draft", "cancel", "payments"]) {
    for (const status of ["draft", "posted", "partial", "paid", "cancelled", "refunded"] as const) {
      own(invoices).change(invoice.id, { status });
      await attempt(status, `/api/facturation/invoices/${invoice.id}`, action);
    }
  }
  // A payment of 1 never settles the invoice, so both accepted payments end as partial. Nothing
  // starts from “refunded”, and “paid” can’t go back either.
  expect(accepted).toEqual([
    ...["PUT: draft > draft", "issue: draft > posted"],
    ...["posted", "cancelled"].map((from) => `back-to-draft: ${from} > draft`),
    ...["draft", "posted"].map((from) => `cancel: ${from} > cancelled`),
    ...["posted", "partial"].map((from) => `payments: ${from} > partial`),
  ]);
});

test("an order names its invoice, and says whether that is cancelled", async () => {
  await start();
  const { id } = await createQuote();
  await ventesApi.confirm({ id });
  const invoice = await ventesApi.invoice({ id });
  // Each step adds two entries, one from the order’s own page and one from the list, which must
  // agree.
  const named: unknown[] = [];
  for (const step of [facturationApi.cancel, facturationApi.backToDraft]) {
    await step({ id: invoice.id });
    const listed = (await ventesApi.orders()).find((sale) => sale.id === id);
    named.push((await ventesApi.order(id)).invoice, listed?.invoice);
  }
  const [cancelled, draft] = [true, false].map((isCancelled) => ({ id: invoice.id, isCancelled }));
  expect(named).toEqual([cancelled, cancelled, draft, draft]);
});

test("numbers have no gap and no double, whatever is refused, deleted or issued again", async () => {
  await start();
  await ventesApi.deleteDraft(await createQuote());
  // A confirmation refused for lack of stock must not use up a number: the first quote sent below
  // still gets 0001.
  const tooMany = await createQuote({ lines: [line({ articleId: rice, quantity: 1e6 })] });
  await expect(ventesApi.confirm(tooMany)).rejects.toThrow("Stock insuffisant");
  // The three quotes are created and sent at the same time, so their order isn’t known and the
  // numbers are sorted before they are compared.
  const sent = await Promise.all([1, 2, 3].map(async () => (await ventesApi.send(await createQuote())).number));
  expect(sent.sort()).toEqual(["DEV-2020-0001", "DEV-2020-0002", "DEV-2020-0003"]);
  // Going back to a draft keeps the number. Deleting that draft would leave a gap, so it is
  // refused.
  const numbered = await ventesApi.toQuote(await ventesApi.send(await createQuote()));
  await expect(ventesApi.deleteDraft(numbered)).rejects.toThrow("DEV-2020-0004 est déjà numéroté");

  const draft = async () => (await createInvoice()).id;
  // Numbers follow the order of issue, not of creation: the second draft, issued first, takes 0001
  // and keeps it when it is issued again.
  const [first, second] = [await draft(), await draft()];
  await facturationApi.issue({ id: second });
  await facturationApi.backToDraft({ id: second });
  expect((await facturationApi.issue({ id: second })).number).toBe("FAC-2020-0001");
  expect((await facturationApi.issue({ id: first })).number).toBe("FAC-2020-0002");
});

test("a confirmed order leaves the stock and comes back, only while sales are linked to the inventory", async () => {
  const { own, hanta } = await start();
  const stock = () => totalStock(own).get(rice) ?? 0;
  const held = stock();
  const delivery = line({ articleId: own(articles).find({ sku: "LIV-VILLE" })?.id });
  // All but one: more than any single warehouse holds.
  const { id } = await createQuote({ lines: [line({ articleId: rice, quantity: held - 1 }), delivery] });
  const seen: number[] = [];
  const { confirm, cancel, toQuote } = ventesApi;
  const switchOff = () => hanta.call("PATCH /espaces/integrations/salesToInventory", { active: false });
  // The link is cut while the order is confirmed and holds the goods. Going back to a quote must
  // still return them, as they did leave; the confirmation after that takes nothing.
  for (const step of [confirm, cancel, toQuote, confirm, switchOff, toQuote, confirm]) {
    await step({ id });
    seen.push(stock());
  }
  // One unit is left after each confirmation that moves stock, and the fifth value is still 1
  // because cutting the link moves nothing by itself.
  expect(seen).toEqual([1, held, held, 1, 1, held, held]);
  // Without the link nothing has left, so nothing is to come back once the invoice is cancelled.
  expect((await ventesApi.invoice({ id })).orderId).toBeNull();
});

test("a draft follows its customer’s name; what has left keeps it", async () => {
  const { own } = await start();
  // Each pair has one document that stays a draft and one that goes out, so the new name must
  // reach the first and not the second.
  const [draft, issued] = [await createInvoice(), await createInvoice()];
  await facturationApi.issue({ id: issued.id });
  const [quoted, sent] = [await createQuote(), await createQuote()];
  await ventesApi.send({ id: sent.id });
  // The partner is renamed straight in its row, so the drafts have to be updated by hand here.
  updateDraftsOf(own, own(partners).change(10, { name: "Hôtel Rasoa" }));
  expect(own(invoices).require(draft.id).partnerName).toBe("Hôtel Rasoa");
  expect(own(sales).require(quoted.id).partnerName).toBe("Hôtel Rasoa");
  expect(own(invoices).require(issued.id).partnerName).toBe("Hôtel Les Jacarandas");
  // Its form saves it before each step.
  expect((await ventesApi.updateOrder({ id: sent.id }, quote({ autoSave: false }))).partnerName).toBe(
    "Hôtel Les Jacarandas",
  );
  // Once it is a draft again, the invoice takes the customer’s present name, even though the
  // renaming came while it was issued.
  expect((await facturationApi.backToDraft({ id: issued.id })).partnerName).toBe("Hôtel Rasoa");
});

test("an order that the stock can’t fill names the product to receive", async () => {
  const { own } = await start();
  const { id } = await createQuote({
    lines: [line({ articleId: rice, quantity: (totalStock(own).get(rice) ?? 0) + 3 })],
  });
  // The error is caught as a value, because both its sentence and the product that it carries are
  // checked.
  const refusal = await ventesApi.confirm({ id }).catch((error: unknown) => error);
  expect(String(refusal)).toContain("Stock insuffisant : il manque 3 ×");
  expect(missingProductId(refusal)).toBe(rice);
});

test("an invoice without a due date is due after its customer’s payment terms", async () => {
  const { own } = await start();
  // The customer’s terms are set before each invoice is created and issued, with no due date
  // unless one is given.
  const issueFor = async (conditionsPaiement: string | null, dueDate: string | null = null) => {
    own(partners).change(10, { conditionsPaiement });
    const { id } = await createInvoice({}, dueDate);
    return (await facturationApi.issue({ id })).dueDate;
  };
  // 30 days after 1 March is 31 March. A due date that was given wins over the terms, as long as
  // it isn’t before the invoice’s date.
  expect(await issueFor("30_days")).toBe("2020-03-31");
  expect(await issueFor("30_days", "2020-03-15")).toBe("2020-03-15");
  // The invoice’s date was corrected, and passed the due date.
  expect(await issueFor("30_days", "2020-02-15")).toBe("2020-03-31");
  // Immediate payment and no terms at all both make the invoice due on its own date.
  expect(await issueFor("immediate")).toBe("2020-03-01");
  expect(await issueFor(null)).toBe("2020-03-01");
});

test("a warehouse that was archived empty is active again when an order gives it back its goods", async () => {
  const { own } = await start();
  // The order takes the whole stock, so every warehouse is empty when it is archived below.
  const { id } = await createQuote({ lines: [line({ articleId: rice, quantity: totalStock(own).get(rice) })] });
  await ventesApi.confirm({ id });
  for (const { depotId } of own(warehouses).all()) own(warehouses).change(depotId, { active: false });
  await ventesApi.toQuote({ id });
  // The goods came back to archived warehouses. This second confirmation needs them all, so it
  // passes only if they count as stock again.
  expect(await ventesApi.confirm({ id })).toMatchObject({ status: "confirmed" });
});

test("bad input is refused with its sentence", async () => {
  await start();
  // Each case changes one part of a valid quote. A quote without a customer or lines can be saved
  // as a draft, so those sentences have to come from sending it.
  const refusals: [Partial<QuotePayload>, string][] = [
    [{ lines: [line({ quantity: -1 })] }, "La quantité ne peut pas être négative."],
    [{ orderDate: "2024-02-30" }, "Saisissez une date valide."],
    [{ orderDate: "0026-12-27" }, "Une date de ce document est de l’an 26 : corrigez-la."],
    [{ validUntil: "0027-01-31" }, "Une date de ce document est de l’an 27 : corrigez-la."],
    [{ partnerId: 9999 }, "Choisissez un partenaire de votre espace."],
    [{ lines: [line({ taxId: 6 })] }, "Choisissez une taxe de votre espace."],
    [{ currency: "EUR" }, "La devise de ce document est MGA."],
    [{ partnerId: null }, "Sélectionnez un partenaire pour le devis."],
    [{ lines: [] }, "Ajoutez au moins une ligne de devis."],
    [{ lines: [line(), line({ description: " " })] }, "Saisissez une description"],
    [{ lines: [line({ taxId: withheld })] }, "Choisissez une taxe de vente."],
    [{ lines: [line(), line({ taxId: null })] }, "Sélectionnez une taxe configurée pour chaque ligne."],
    [{ lines: [line({ discountRate: 150 })] }, "La remise d’une ligne ne peut pas dépasser 100 %."],
  ];
  for (const [changes, sentence] of refusals)
    await expect(createQuote(changes).then(({ id }) => ventesApi.send({ id }))).rejects.toThrow(sentence);
});

test("the demo grocery has a year of documents in every status", async () => {
  await start();
  const [orders, bills, summary] = await Promise.all([
    ventesApi.orders(),
    facturationApi.invoices(),
    facturationApi.dashboard(),
  ]);
  expect(new Set(orders.map(({ status }) => status)).size).toBe(7);
  expect(new Set(bills.map(({ status }) => status)).size).toBe(6);
  expect(new Set(bills.map(({ issueDate }) => issueDate.slice(0, 7))).size).toBeGreaterThanOrEqual(12);
  // Two unpaid invoices are past their date: those of the quotes written 75 and 50 days ago, due
  // 42 and 17 days ago. The ones from 19 and 13 days ago aren’t due yet.
  expect(summary).toMatchObject({ invoices: bills.filter(isIssuedInvoice).length, overdue: 2 });
  // Two posted and two partly paid invoices. The draft, the cancelled and the refunded ones must
  // show nothing left to pay.
  expect(bills.filter(({ remainingAmount }) => remainingAmount > 0)).toHaveLength(4);
});
