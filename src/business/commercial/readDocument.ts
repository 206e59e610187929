import { facturationApi } from "./facturationApi";
import type { DocumentLineRecord } from "./records/documentLine";
import type { Invoice } from "./records/invoice";
import type { SalesDocument } from "./records/salesDocument";
import type { CommercialModule } from "./records/workflow";
import { ventesApi } from "./ventesApi";

/** A quote, an order or an invoice. The lists leave its lines out. */
export type StoredDocument = SalesDocument | (Invoice & { lines?: DocumentLineRecord[] });

export const isInvoice = (document: StoredDocument) => "issueDate" in document;

/** The document as it is now, with its lines. */
export const readDocument = async (module: CommercialModule, id: number): Promise<StoredDocument> => {
  if (module === "ventes") return ventesApi.order(id);
  const { invoice, lines } = await facturationApi.detail(id);
  return { ...invoice, lines };
};
