/*
 * Fills the demo grocery with quotes, orders and invoices by playing a table of stories through
 * the same functions that handle real sales. Each story starts as a draft quote and moves forward
 * step by step until it reaches its status, so numbers, histories and accounting come from the
 * real steps. Two states that no step gives, deliveries and refunds, are written straight to the
 * rows. Everything is dated back from today, and the story’s index picks its customer and goods,
 * so the result is the same at each run on the same day.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { InvoiceStatus } from "@/business/commercial/records/invoice";
import type { QuotePayload, SalesStatus } from "@/business/commercial/records/salesDocument";
import { articles } from "../articles/articleRecords";
import { taxes } from "../fiscal/taxRecords";
import { partners } from "../partenaires/partnerRecords";
import type { Author } from "./history";
import { unpostInvoice } from "./invoiceAccounting";
import { cancelInvoice, invoices, issueInvoice, payInvoice, type StoredInvoice } from "./invoices";
import { addQuote, cancelSale, confirmQuote, invoiceOrder, sales, sendQuote } from "./sales";

/** How long ago the quote was written, and where the sale and its invoice stand today. The oldest first. */
type Story = [days: number, sale: SalesStatus, invoice?: InvoiceStatus];

const paid = (...days: number[]) => days.map((day): Story => [day, "invoiced", "paid"]);

const stories: Story[] = [
  ...paid(350, 325, 300, 280),
  [265, "cancelled"],
  ...paid(250, 225, 205),
  [190, "invoiced", "refunded"],
  ...paid(175, 150, 135),
  [120, "invoiced", "cancelled"],
  ...paid(110, 90),
  [75, "invoiced", "partial"],
  ...paid(62),
  [50, "invoiced", "posted"],
  [44, "cancelled"],
  ...paid(36, 24),
  [19, "invoiced", "partial"],
  [16, "delivered"],
  [13, "invoiced", "posted"],
  [11, "partially_delivered"],
  [9, "quote_sent"],
  [7, "invoiced", "draft"],
  [5, "confirmed"],
  [4, "confirmed"],
  [3, "quote_sent"],
  [2, "draft"],
  [1, "draft"],
];

const notes = ["Livraison le matin, avant 9 h.", "", "Paiement à 30 jours, en espèces ou par virement.", ""];

const day = (days: number) => daysAgo(days).slice(0, 10);

/** A year of the grocery’s sales. They move no stock: the inventory’s demo data has its own outgoing moves. */
export const commercialDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // A story added in the middle shifts the index of those after it, and with it their customers,
  // goods and quantities.
  for (const [index, story] of stories.entries()) playStory(own, story, index);
};

const playStory = (own: Own, [days, status, invoiceStatus]: Story, index: number) => {
  // The date of a step is counted from the quote: for a story of 50 days, a step 12 days later
  // falls 38 days ago. A story that is paid must therefore be at least 12 days old, or its payment
  // would lie in the future.
  const by = (utilisateurId: number, daysLater: number, time: string): Author => ({
    own,
    utilisateurId,
    date: daysAgo(days - daysLater, time),
  });

  const draft = addQuote(by(demo.hanta, 0, "06:10"), writeQuote(own, index, days));
  if (status === "draft") return;
  const quote = sendQuote(by(demo.hanta, 0, "06:25"), draft);
  if (status === "quote_sent") return;
  if (status === "cancelled") return void cancelSale(by(demo.hanta, 6, "08:00"), quote);
  const order = confirmQuote(by(demo.hanta, 1, "07:40"), quote);
  // No route records a delivery.
  if (!invoiceStatus) return void own(sales).change(order.id, { status });

  // The invoice is made 3 days after the quote and falls due 30 days later, hence 33. For a quote
  // of 13 days ago, that is 20 days from now.
  const invoice = invoiceOrder(by(demo.tiana, 3, "11:00"), order, day(days - 33));
  if (invoiceStatus === "draft") return;
  settle(by(demo.tiana, 12, "12:30"), issueInvoice(by(demo.tiana, 3, "11:05"), invoice), invoiceStatus);
};

const writeQuote = (own: Own, index: number, days: number): QuotePayload => {
  const clients = own(partners).where({ type: "client", actif: true });
  const goods = own(articles).where(({ active, minStock }) => active && minStock > 0);
  const client = clients[(index * 5) % clients.length];
  const tax = own(taxes).find({
    code: client?.positionFiscale === "exempt" || client?.positionFiscale === "export" ? "EXO" : "TVA20",
  });
  // Leaves room for the longest quote, of four lines, and needs more than four goods. Story 5, 250
  // days old, gets four lines with quantities 2, 20, 8 and 26; recent stories multiply by 1
  // instead of 6.
  const first = (index * 7) % (goods.length - 4);
  const lines = goods.slice(first, first + 2 + (index % 3)).map(({ id, name, salePrice }, position) => ({
    articleId: id,
    description: name,
    quantity: 2 + ((index + position * 3) % 5) * (days > 10 ? 6 : 1),
    unitPrice: salePrice,
    discountRate: index % 4 === 1 && position === 0 ? 5 : 0,
    taxId: tax?.taxId ?? null,
  }));
  return {
    partnerId: client?.id ?? null,
    documentType: "quote",
    orderDate: day(days),
    validUntil: day(days - 30),
    notes: notes[index % notes.length] ?? "",
    lines,
    currency: "MGA",
    autoSave: false,
  };
};

const settle = (author: Author, invoice: StoredInvoice, status: InvoiceStatus) => {
  if (status === "posted") return;
  if (status === "cancelled") return void cancelInvoice(author, invoice);
  // A partial payment is half of the total, rounded to a whole thousand: 45 300 gives 22.65, then
  // 23, so 23 000 is paid.
  const amount = status === "partial" ? Math.round(invoice.total / 2000) * 1000 : invoice.total;
  const details = { method: "cash", notes: null, reference: null, receiptNumber: null };
  payInvoice(author, invoice, {
    ...details,
    amount,
    currency: invoice.currency,
    paymentDate: author.date.slice(0, 10),
  });
  // No route records a refund.
  if (status !== "refunded") return;
  // A refunded invoice has first been paid in full above. Its accounting is undone before the row
  // drops the link to its entry.
  unpostInvoice(author.own, invoice, author.date);
  author.own(invoices).change(invoice.id, { status, accountingEntryId: null });
};
