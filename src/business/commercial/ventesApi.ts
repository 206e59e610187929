import { create, read, remove, replace } from "@/core/api/requestInits";
import { auditQuery, commercialRequest, listQuery } from "./commercialRequest";
import type { AuditItem, AuditQuery } from "./records/audit";
import type { Invoice } from "./records/invoice";
import type { QuotePayload, SalesDashboardSummary, SalesDocument } from "./records/salesDocument";

const request = commercialRequest("ventes");

/** One operation for each route of the quotes and sales orders. */
export const ventesApi = Object.freeze({
  dashboard: () => request<SalesDashboardSummary>("/dashboard", read),
  orders: (search = "", partnerId?: number) => request<SalesDocument[]>(`/orders${listQuery(search, partnerId)}`, read),
  order: (id: number) => request<SalesDocument>(`/orders/${id}`, read),
  createOrder: (quote: QuotePayload) => request<SalesDocument>("/orders", create(quote)),
  updateOrder: (id: number, quote: QuotePayload) => request<SalesDocument>(`/orders/${id}`, replace(quote)),
  deleteDraft: (id: number) => request(`/orders/${id}`, remove),
  send: (id: number) => request<SalesDocument>(`/orders/${id}/send`, create()),
  cancel: (id: number) => request<SalesDocument>(`/orders/${id}/cancel`, create()),
  toQuote: (id: number) => request<SalesDocument>(`/orders/${id}/to-quote`, create()),
  confirm: (id: number) => request<SalesDocument>(`/orders/${id}/confirm`, create()),
  invoice: (id: number) => request<Invoice>(`/orders/${id}/invoice`, create()),
  audit: (query: AuditQuery | string = "") => request<AuditItem[]>(`/audit${auditQuery(query)}`, read),
});
