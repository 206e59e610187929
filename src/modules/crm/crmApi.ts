import type { CrmPartnerInput } from "@/business/partenaires/records/crmPartner";
import type { ImportMapping, ImportPreview } from "@/business/spreadsheets/records/importPreview";
import { activeEspaceRequest } from "@/core/api/activeEspace";
import { formBody } from "@/core/api/formBody";
import { create, createOnce, read, replace, update, withJsonType } from "@/core/api/requestInits";
import type { CrmActivityInput, CrmActivityPage } from "./records/activity";
import type {
  CrmAutomationRule,
  CrmAutomationRuleInput,
  CrmCaptureForm,
  CrmCaptureFormCreated,
  CrmCaptureFormInput,
} from "./records/capture";
import {
  type CrmInterlocutor,
  type CrmInterlocutorInput,
  type CrmPartner,
  type CrmQualificationInput,
  contactsPageSize,
} from "./records/contact";
import type { CrmCustomFieldDefinition, CrmCustomFieldInput, CrmCustomFieldValues } from "./records/customField";
import type { Creation, Update } from "./records/fields";
import type { CrmGoal, CrmGoalInput } from "./records/goal";
import type { CrmMember } from "./records/member";
import type { CrmOpportunityInput, CrmOpportunityPage } from "./records/opportunity";
import type { CrmPipeline, CrmPipelineInput, CrmPipelineStageInput, CrmPipelineStagesInput } from "./records/pipeline";
import type { CrmPartnerFilters, CrmRecordQuery } from "./records/recordQuery";
import type { CrmDashboard, CrmExport, CrmExportSubject, CrmReport, CrmReportDimension } from "./records/report";

/** Answers aren’t checked here: each caller checks what it relies on. */
const request = <Data = unknown>(path: string, init: RequestInit) =>
  activeEspaceRequest(`/api/crm${path}`, withJsonType(init)) as Promise<Data>;

/** Leaves out what is absent or empty; 0 stays. */
const crmQueryString = (values: Record<string, string | number | undefined>) => {
  const given = Object.entries(values).filter(([, value]) => value !== undefined && value !== "");
  return `?${new URLSearchParams(given.map(([name, value]) => [name, String(value)]))}`;
};

/** One operation for each route of the CRM. */
export const crmApi = Object.freeze({
  members: () => request<CrmMember[]>("/members", read),

  partners: ({ search, type, offset = 0, tag, leadSource }: CrmPartnerFilters = {}) =>
    request<CrmPartner[]>(
      `/partners${crmQueryString({ search, type, offset, tag, leadSource, limit: contactsPageSize })}`,
      read,
    ),
  partenaire: (id: number) => request<CrmPartner>(`/partners/${id}`, read),
  createPartner: (input: CrmPartnerInput, creationId: string) =>
    request<CrmPartner>("/partners", createOnce(input, creationId)),
  updatePartner: (id: number, input: Update<CrmPartnerInput>) => request(`/partners/${id}`, update(input)),
  updateQualification: (id: number, input: Update<CrmQualificationInput>) =>
    request(`/partners/${id}/qualification`, update(input)),
  importPartners: (file: File, mapping: ImportMapping, commit: boolean) =>
    request<ImportPreview>(
      commit ? "/partners/import" : "/partners/import/preview",
      create(formBody(Object.keys(mapping).length > 0 ? { file, mapping: JSON.stringify(mapping) } : { file })),
    ),

  contacts: (partnerId: number) => request<CrmInterlocutor[]>(`/partners/${partnerId}/contacts`, read),
  createContact: (partnerId: number, input: Creation<CrmInterlocutorInput>) =>
    request(`/partners/${partnerId}/contacts`, create(input)),
  updateContact: (partnerId: number, contactId: number, input: Update<CrmInterlocutorInput>) =>
    request(`/partners/${partnerId}/contacts/${contactId}`, update(input)),

  customFields: () => request<CrmCustomFieldDefinition[]>("/custom-fields", read),
  createCustomField: (input: CrmCustomFieldInput, creationId: string) =>
    request("/custom-fields", createOnce(input, creationId)),
  updateCustomFields: (partnerId: number, input: Update<{ values: CrmCustomFieldValues }>) =>
    request(`/partners/${partnerId}/custom-fields`, update(input)),

  pipelines: () => request<CrmPipeline[]>("/pipelines", read),
  /** Like the two below, it answers with all pipelines. The new one is the last. */
  createPipeline: (input: CrmPipelineInput, creationId: string) =>
    request<CrmPipeline[]>("/pipelines", createOnce(input, creationId)),
  addPipelineStage: (pipelineId: number, input: CrmPipelineStageInput, creationId: string) =>
    request<CrmPipeline[]>(`/pipelines/${pipelineId}/stages`, createOnce(input, creationId)),
  savePipelineStages: (pipelineId: number, input: CrmPipelineStagesInput) =>
    request<CrmPipeline[]>(`/pipelines/${pipelineId}/stages`, replace(input)),

  opportunities: (filters: CrmRecordQuery = {}) =>
    request<CrmOpportunityPage>(`/opportunities${crmQueryString(filters)}`, read),
  createOpportunity: (input: Creation<CrmOpportunityInput>) => request("/opportunities", create(input)),
  updateOpportunity: (id: number, input: Update<CrmOpportunityInput>) => request(`/opportunities/${id}`, update(input)),

  activities: (filters: CrmRecordQuery = {}) => request<CrmActivityPage>(`/activities${crmQueryString(filters)}`, read),
  createActivity: (input: Creation<CrmActivityInput>) => request("/activities", create(input)),
  updateActivity: (id: number, input: Update<CrmActivityInput>) => request(`/activities/${id}`, update(input)),

  captureForms: () => request<CrmCaptureForm[]>("/capture/forms", read),
  createCaptureForm: (input: CrmCaptureFormInput, creationId: string) =>
    request<CrmCaptureFormCreated>("/capture/forms", createOnce(input, creationId)),
  setCaptureFormActive: (id: number, active: boolean) => request(`/capture/forms/${id}`, update({ active })),

  automationRules: () => request<CrmAutomationRule[]>("/automation/rules", read),
  createAutomationRule: (input: CrmAutomationRuleInput, creationId: string) =>
    request("/automation/rules", createOnce(input, creationId)),
  setAutomationRuleActive: (id: number, active: boolean) => request(`/automation/rules/${id}`, update({ active })),

  dashboard: () => request<CrmDashboard>("/dashboard", read),
  goals: (period: string) => request<CrmGoal[]>(`/goals${crmQueryString({ period })}`, read),
  saveGoal: (input: CrmGoalInput) => request("/goals", replace(input)),
  report: (dimension: CrmReportDimension) => request<CrmReport>(`/reports${crmQueryString({ dimension })}`, read),
  exportData: (subject: CrmExportSubject) => request<CrmExport>(`/reports/export${crmQueryString({ subject })}`, read),
});
