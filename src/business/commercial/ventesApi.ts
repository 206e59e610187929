/*
 * Maps the sales routes to typed functions. Plain reads, deletion and steps go through `request`;
 * creating, updating and reading the latest order go through `autosave`, which also takes an
 * optional workspace id. Calls that change an existing order send back the `updatedAt` of the
 * version they start from, so the caller must pass the latest version it holds.
 */
import { moduleRequest } from "@/core/api/moduleRequest";
import { create, createOnce, read, removeWith, replace, withJsonType } from "@/core/api/requestInits";
import { auditQuery, autosaveRequest, listQuery } from "./commercialRequest";
import type { AuditItem, AuditQuery } from "./records/audit";
import type { DocumentVersion } from "./records/documentLine";
import type { Invoice } from "./records/invoice";
import type { QuotePayload, SalesDashboardSummary, SalesDocument } from "./records/salesDocument";

const request = moduleRequest("ventes");
const autosave = autosaveRequest("ventes");

/**
 * With order 12, `step("send")` goes to `/orders/12/send`. The answer is typed as a sales order
 * unless the step says otherwise, as `invoice` does.
 */
const step =
  <Answer = SalesDocument>(name: string) =>
  ({ id, updatedAt }: DocumentVersion) =>
    request<Answer>(`/orders/${id}/${name}`, create({ updatedAt }));

/** One operation for each route of the quotes and sales orders. */
export const ventesApi = Object.freeze({
  dashboard: () => request<SalesDashboardSummary>("/dashboard", read),
  orders: (search = "", partnerId?: number) => request<SalesDocument[]>(`/orders${listQuery(search, partnerId)}`, read),
  order: (id: number) => request<SalesDocument>(`/orders/${id}`, read),
  // Reads the same route as `order`, but can name the workspace.
  latestOrder: (id: number, espaceId?: number) =>
    autosave<SalesDocument>(`/orders/${id}`, withJsonType(read), espaceId),
  createOrder: (quote: QuotePayload, creationId: string, espaceId?: number) =>
    autosave<SalesDocument>("/orders", createOnce(quote, creationId), espaceId),
  // `updatedAt` is spread last, so the given version wins over a field of that name in the quote.
  updateOrder: ({ id, updatedAt }: DocumentVersion, quote: QuotePayload, espaceId?: number) =>
    autosave<SalesDocument>(`/orders/${id}`, replace({ ...quote, updatedAt }), espaceId),
  deleteDraft: ({ id, updatedAt }: DocumentVersion) => request(`/orders/${id}`, removeWith({ updatedAt })),
  send: step("send"),
  cancel: step("cancel"),
  toQuote: step("to-quote"),
  confirm: step("confirm"),
  invoice: step<Invoice>("invoice"),
  /** Read again after each save. Where that fails, whoever is writing keeps the page. */
  audit: (query: AuditQuery | string = "") =>
    request<AuditItem[]>(`/audit${auditQuery(query)}`, { ...read, keepsPageShown: true }),
});
