import * as v from "valibot";
import { calendarDate } from "@/core/records/inputs";
import { type CommercialDocument, type DocumentLineRecord, documentPayloadFields } from "./documentLine";

export type SalesStatus =
  "draft" | "quote_sent" | "confirmed" | "partially_delivered" | "delivered" | "invoiced" | "cancelled";

/** A quote or a sales order. */
export type SalesDocument = CommercialDocument & {
  documentType: "quote" | "order";
  orderDate: string;
  validUntil: string | null;
  status: SalesStatus;
  /** The invoice that was made of this order. */
  invoice?: { id: number; isCancelled: boolean } | null;
  /** The list leaves them out. */
  lines?: DocumentLineRecord[];
};

export const quotePayloadSchema = v.object({
  ...documentPayloadFields,
  documentType: v.literal("quote"),
  orderDate: calendarDate,
  validUntil: v.nullable(calendarDate),
});
export type QuotePayload = v.InferOutput<typeof quotePayloadSchema>;

export type SalesDashboardSummary = {
  documents: number;
  quotes: number;
  orders: number;
  total: number;
  currency: string;
};
