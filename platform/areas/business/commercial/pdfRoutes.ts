import {
  frozenHtmlInput,
  pdfFileNameInput,
  pdfRouteOptions,
  printPdf,
  sendPrintedPdf,
} from "@platform/areas/documents/pdf/pdfJobs";
import type { Area } from "@platform/core/area";
import { moduleScope } from "@platform/core/scopes";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { requireSeen } from "./documentContent";
import { requireInvoice } from "./invoiceRoutes";
import { requireSale } from "./salesRoutes";

const pdfInput = v.object({ html: frozenHtmlInput, filename: pdfFileNameInput });

const sources = [
  ["ventes", "orders", requireSale],
  ["facturation", "invoices", requireInvoice],
] as const;

/** The PDFs of quotes, orders and invoices. They cost no credit. */
export const commercialPdfRoutes: Area = ({ get, withoutTransaction }) => {
  for (const [module, documents, requireDocument] of sources) {
    const mayRead = moduleScope(module, `${module}.read`);
    withoutTransaction.post(
      `/api/${module}/${documents}/:id/pdf/request`,
      mayRead,
      async (context) => {
        const { own, params, body } = context;
        requireDocument(own, params.id);
        const token = await printPdf(context, parseInput(pdfInput, body).html);
        // Somebody may have changed it while it was printed.
        requireSeen(requireDocument(own, params.id), body);
        return { token };
      },
      pdfRouteOptions,
    );
    get(`/api/${module}/pdf/:token`, mayRead, sendPrintedPdf);
  }
};
