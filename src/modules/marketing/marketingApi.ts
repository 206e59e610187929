import { activeEspaceFetch } from "@/core/api/activeEspace";
import { moduleRequest } from "@/core/api/moduleRequest";
import { create, createOnce, read, remove, update } from "@/core/api/requestInits";
import { apiUrl } from "@/core/api/transport/apiUrl";
import type { AudienceInput, MarketingAudience } from "./records/audience";
import type { AutomationInput, MarketingAutomation } from "./records/automation";
import type { CampaignInput, MarketingCampaign, ScheduleInput } from "./records/campaign";
import type {
  ContactImport,
  ContactImportResult,
  ContactInput,
  MarketingContact,
  PartnerSync,
} from "./records/contact";
import type { MarketingDashboard } from "./records/dashboard";
import type { MarketingEmailLog, MarketingQueueItem } from "./records/sending";
import type {
  CategoryInput,
  MarketingTemplate,
  MarketingTemplateCategory,
  PreviewInput,
  TemplateInput,
} from "./records/template";

const request = moduleRequest("marketing");

/** `search` is sent even when it is empty. */
const searchIn = <Row>(path: string, search: string) =>
  request<Row[]>(`${path}?${new URLSearchParams({ search })}`, read);

/** One operation for each route of the marketing service. */
export const marketingApi = Object.freeze({
  dashboard: () => request<MarketingDashboard>("/dashboard", read),

  categories: () => request<MarketingTemplateCategory[]>("/template-categories", read),
  createCategory: (input: CategoryInput, creationId: string) =>
    request("/template-categories", createOnce(input, creationId)),

  templates: (search: string) => searchIn<MarketingTemplate>("/templates", search),
  template: (id: number) => request<{ template: MarketingTemplate | null }>(`/templates/${id}`, read),
  createTemplate: (input: TemplateInput, creationId: string) =>
    request<MarketingTemplate>("/templates", createOnce(input, creationId)),
  updateTemplate: (id: number, input: TemplateInput) => request<MarketingTemplate>(`/templates/${id}`, update(input)),
  publishTemplate: (id: number) => request(`/templates/${id}/publish`, create()),
  duplicateTemplate: (id: number, creationId: string) =>
    request(`/templates/${id}/duplicate`, createOnce(undefined, creationId)),
  deleteTemplate: (id: number) => request(`/templates/${id}`, remove),
  previewTemplate: (input: PreviewInput) => request<{ html: string }>("/templates/preview", create(input)),

  contacts: (search: string) => searchIn<MarketingContact>("/contacts", search),
  createContact: (input: ContactInput, creationId: string) => request("/contacts", createOnce(input, creationId)),
  updateContact: (id: number, changes: Partial<ContactInput>) => request(`/contacts/${id}`, update(changes)),
  importContacts: (input: ContactImport, creationId: string) =>
    request<ContactImportResult>("/contacts-import", createOnce(input, creationId)),
  synchronizePartners: (input: PartnerSync) =>
    request<{ synchronizedContacts: number }>("/integrations/partners/synchronize", create(input)),
  exportContacts: async () => {
    const response = await activeEspaceFetch(apiUrl("/api/marketing/contacts-export"), read);
    const csv = await response.text();
    if (!response.ok) throw new Error(`marketing_export_http_error_${response.status}`);
    return csv;
  },

  tags: () => request("/tags", read),
  createTag: (tag: object) => request("/tags", create(tag)),

  audiences: () => request<MarketingAudience[]>("/audiences", read),
  createAudience: (input: AudienceInput, creationId: string) => request("/audiences", createOnce(input, creationId)),
  updateAudience: (id: number, changes: Partial<AudienceInput>) => request(`/audiences/${id}`, update(changes)),

  campaigns: (search: string) => searchIn<MarketingCampaign>("/campaigns", search),
  createCampaign: (input: CampaignInput, creationId: string) =>
    request<{ campaignId: number }>("/campaigns", createOnce(input, creationId)),
  scheduleCampaign: (id: number, input: ScheduleInput) => request(`/campaigns/${id}/schedule`, create(input)),
  sendCampaignNow: (id: number) => request(`/campaigns/${id}/send-now`, create()),
  cancelCampaign: (id: number) => request(`/campaigns/${id}/cancel`, create()),

  automations: () => request<MarketingAutomation[]>("/automations", read),
  createAutomation: (input: AutomationInput, creationId: string) =>
    request("/automations", createOnce(input, creationId)),

  logs: () => request<MarketingEmailLog[]>("/logs", read),
  queue: () => request<MarketingQueueItem[]>("/queue", read),
  processQueue: () => request("/queue/process", create()),
  trackingEvents: () => request("/tracking-events", read),
});
