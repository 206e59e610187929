import { createHash, randomUUID } from "node:crypto";
import { unlimitedExports } from "@platform/areas/billing/catalogue";
import { moveCredits, subscriptionOf } from "@platform/areas/workspace/espaceBilling";
import type { RouteContext, RouteOptions } from "@platform/core/area";
import { megabyte } from "@platform/core/http/requests";
import { Refusal } from "@platform/core/refusal";
import type { EspaceCaller } from "@platform/core/scopes";
import * as v from "valibot";
import { isSafePdfFileName, pdfMaxHtmlBytes } from "@/documents/records/pdfContract";
import { printHtml } from "./printer";
import { takePrinterFault } from "./printerFaults";

const tokenLifeMs = 5 * 60_000;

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

/**
 * Prints a snapshot, and returns the one-time token of its PDF. With a `charge` it costs one document credit: nothing
 * for a failed print, and only once for the same request sent again. Declare the route with `withoutTransaction`.
 */
export const printPdf = async (context: Context, html: string, charge?: PdfCharge) => {
  const { store, own, request, utilisateur } = context;
  const requestId = request.headers["x-request-id"];
  if (!v.is(v.pipe(v.string(), v.uuid()), requestId)) {
    throw new Refusal(400, "invalidHeader", "L’en-tête x-request-id doit contenir un UUID.");
  }
  const fault = takePrinterFault(store, "request");
  if (fault) throw fault;

  const pdf = await printHtml(html);
  if (charge && !unlimitedExports.plansAutorises.includes(subscriptionOf(own).codeAbonnement)) {
    const { reason, referenceType, referenceId } = charge;
    const idempotencyKey = `pdf-${createHash("sha256").update(requestId).update(html).digest("hex")}`;
    const debit = { entryType: "debit", quantiteCredits: 1, reason, referenceType, idempotencyKey } as const;
    store.transaction(() => moveCredits(own, { ...debit, referenceId: String(referenceId) }));
  }

  const token = randomUUID();
  printed.set(token, { espaceId: own.espaceId, utilisateurId: utilisateur.utilisateurId, pdf });
  setTimeout(() => printed.delete(token), tokenLifeMs).unref();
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
  printed.delete(token);
  return reply.header("cache-control", "no-store").type("application/pdf").send(file.pdf);
};
