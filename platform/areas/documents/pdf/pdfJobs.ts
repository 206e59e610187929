import { createHash, randomUUID } from "node:crypto";
import { unlimitedExports } from "@platform/areas/billing/catalogue";
import { creditEntriesOf, moveCredits, subscriptionOf } from "@platform/areas/workspace/espaceBilling";
import type { RouteContext, RouteOptions } from "@platform/core/area";
import { megabyte } from "@platform/core/http/requests";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import type { EspaceCaller } from "@platform/core/scopes";
import { turnOf } from "@platform/core/takeTurn";
import { inDays } from "@platform/core/time";
import * as v from "valibot";
import type { CreditEntry } from "@/core/records/espace";
import { isSafePdfFileName, pdfMaxHtmlBytes } from "@/documents/records/pdfContract";
import { printHtml } from "./printer";
import { takePrinterFault } from "./printerFaults";

/** How long a printed PDF can be fetched. */
const pdfLifeMinutes = 5;
/** How long the same pages are free once they are paid for: whoever lost the answer may be offline for hours. */
const paidDays = 1;

/** For a route that receives a snapshot: JSON escaping makes it larger than its own limit. */
export const pdfRouteOptions: RouteOptions = { bodyLimit: 32 * megabyte };

export const frozenHtmlInput = v.pipe(
  v.string(),
  v.check((html) => Buffer.byteLength(html) <= pdfMaxHtmlBytes, "Ce document est trop lourd pour un PDF."),
  v.includes("document-pdf-root", "Ce document n’est pas un aperçu A4."),
);

export const pdfFileNameInput = v.pipe(v.string(), v.check(isSafePdfFileName, "Ce nom de fichier est invalide."));

type Context = RouteContext & EspaceCaller;

type PdfCharge = {
  /** What the workspace's credit history says of this PDF. */
  reason: string;
  referenceType: string;
  referenceId: number;
};

const printed = new Map<string, { espaceId: number; utilisateurId: number; pdf: Buffer }>();

/** What a snapshot has of the page it was taken on rather than of the document: its fonts, and ids. */
const surroundings = /<style.*?(?:<\/style>|$)| (?:id|data-[\w-]+)="[^"]*"/gs;

/** The key of the purchase that already paid for these pages of this record, or of a new one. */
const purchaseKey = (own: Own, { referenceType, referenceId }: PdfCharge, html: string, requestId: string) => {
  const pages = createHash("sha256")
    .update(`${referenceType} ${referenceId} `)
    .update(html.replace(surroundings, ""))
    .digest("hex");
  const isRecent = ({ dateCreation }: CreditEntry) => dateCreation > inDays(-paidDays);
  const paid = creditEntriesOf(own).findLast(({ idempotencyKey }) => idempotencyKey.startsWith(`pdf-${pages}`));
  return paid && isRecent(paid) ? paid.idempotencyKey : `pdf-${pages}-${requestId}`;
};

/**
 * Prints a snapshot, and returns the token of its PDF. With a `charge` it costs one document credit: nothing for a
 * failed print, nor for the same pages asked for again within a day, since the first answer may have been lost.
 * Declare the route with `withoutTransaction`.
 */
export const printPdf = async (context: Context, html: string, charge?: PdfCharge) => {
  const { store, own, request, utilisateur } = context;
  const requestId = request.headers["x-request-id"];
  if (!v.is(v.pipe(v.string(), v.uuid()), requestId)) {
    throw new Refusal(400, "invalidHeader", "L’en-tête x-request-id doit contenir un UUID.");
  }
  const fault = takePrinterFault(store, "request");
  if (fault) throw fault;

  const pdf = await printHtml(html, turnOf(context));
  if (charge && !unlimitedExports.plansAutorises.includes(subscriptionOf(own).codeAbonnement)) {
    const { reason, referenceType, referenceId } = charge;
    const debit = { entryType: "debit", quantiteCredits: 1, reason, referenceType } as const;
    store.transaction(() => {
      const idempotencyKey = purchaseKey(own, charge, html, requestId);
      moveCredits(own, { ...debit, referenceId: String(referenceId), idempotencyKey });
    });
  }

  const token = randomUUID();
  printed.set(token, { espaceId: own.espaceId, utilisateurId: utilisateur.utilisateurId, pdf });
  setTimeout(() => printed.delete(token), pdfLifeMinutes * 60_000).unref();
  return token;
};

/** The handler of a route that ends in `:token`. Its own refusals are plain text, which the application shows as it is. */
export const sendPrintedPdf = ({ store, own, utilisateur, params: { token = "" }, reply }: Context) => {
  const refuse = ({ status, message }: Refusal) => reply.status(status).type("text/plain; charset=utf-8").send(message);
  const fault = takePrinterFault(store, "file");
  if (fault) return refuse(fault);
  const file = printed.get(token);
  if (file?.espaceId !== own.espaceId || file.utilisateurId !== utilisateur.utilisateurId) {
    return refuse(new Refusal(404, "routeNotFound", "Ce PDF n’est plus disponible. Relancez le téléchargement."));
  }
  return reply.header("cache-control", "no-store").type("application/pdf").send(file.pdf);
};
