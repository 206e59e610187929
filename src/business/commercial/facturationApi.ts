import { moduleRequest } from "@/core/api/moduleRequest";
import { create, createOnce, read, replace, withJsonType } from "@/core/api/requestInits";
import { auditQuery, autosaveRequest, listQuery } from "./commercialRequest";
import type { AuditItem, AuditQuery } from "./records/audit";
import type { DocumentVersion } from "./records/documentLine";
import type {
  Invoice,
  InvoiceDetail,
  InvoicePayload,
  InvoicePayment,
  InvoiceReceipt,
  InvoicingDashboardSummary,
} from "./records/invoice";

const request = moduleRequest("facturation");
const autosave = autosaveRequest("facturation");

const step =
  (name: string) =>
  ({ id, updatedAt }: DocumentVersion) =>
    request<Invoice>(`/invoices/${id}/${name}`, create({ updatedAt }));

/** One operation for each route of the customer invoices. */
export const facturationApi = Object.freeze({
  dashboard: () => request<InvoicingDashboardSummary>("/dashboard", read),
  invoices: (search = "", partnerId?: number) => request<Invoice[]>(`/invoices${listQuery(search, partnerId)}`, read),
  detail: (id: number) => request<InvoiceDetail>(`/invoices/${id}`, read),
  latestDetail: (id: number, espaceId?: number) =>
    autosave<InvoiceDetail>(`/invoices/${id}`, withJsonType(read), espaceId),
  createInvoice: (invoice: InvoicePayload, creationId: string, espaceId?: number) =>
    autosave<Invoice>("/invoices", createOnce(invoice, creationId), espaceId),
  updateInvoice: ({ id, updatedAt }: DocumentVersion, invoice: InvoicePayload, espaceId?: number) =>
    autosave<Invoice>(`/invoices/${id}`, replace({ ...invoice, updatedAt }), espaceId),
  issue: step("issue"),
  cancel: step("cancel"),
  backToDraft: step("back-to-draft"),
  pay: ({ id, updatedAt }: DocumentVersion, payment: InvoicePayment, creationId: string) =>
    request<Invoice>(`/invoices/${id}/payments`, createOnce({ ...payment, updatedAt }, creationId)),
  receipt: (id: number) => request<InvoiceReceipt>(`/invoices/${id}/receipt`, read),
  /** Read again after each save. Where that fails, whoever is writing keeps the page. */
  audit: (query: AuditQuery | string = "") =>
    request<AuditItem[]>(`/audit${auditQuery(query)}`, { ...read, keepsPageShown: true }),
});
