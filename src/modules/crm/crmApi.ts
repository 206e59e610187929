import type { CrmPartnerInput } from "@/business/partenaires/records/crmPartner";
import type { ImportMapping, ImportPreview } from "@/business/spreadsheets/records/importPreview";
import { formBody } from "@/core/api/formBody";
import { moduleRequest } from "@/core/api/moduleRequest";
import { create, createOnce, read, replace, update } from "@/core/api/requestInits";
import { withQuery } from "@/core/api/withQuery";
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

const request = moduleRequest("crm");

/** One operation for each route of the CRM. */
export const crmApi = Object.freeze({
  members: () => request<CrmMember[]>("/members", read),

  partners: ({ search, type, offset = 0, tag, leadSource }: CrmPartnerFilters = {}) =>
    request<CrmPartner[]>(
      withQuery("/partners", { search, type, offset, tag, leadSource, limit: contactsPageSize }),
      read,
    ),
  partenaire: (id: number) => request<CrmPartner>(`/partners/${id}`, read),
  createPartner: (input: CrmPartnerInput, creationId: string) =>
    request<CrmPartner>("/partners", createOnce(input, creationId)),
  updatePartner: (id: number, input: Update<CrmPartnerInput>) => request<CrmPartner>(`/partners/${id}`, update(input)),
  updateQualification: (id: number, input: Update<CrmQualificationInput>) =>
    request(`/partners/${id}/qualification`, update(input)),
  importPartners: (file: File, mapping: ImportMapping, commit: boolean) =>
    request<ImportPreview>(
      commit ? "/partners/import" : "/partners/import/preview",
      create(formBody(Object.keys(mapping).length > 0 ? { file, mapping: JSON.stringify(mapping) } : { file })),
    ),

  contacts: (partnerId: number) => request<CrmInterlocutor[]>(`/partners/${partnerId}/contacts`, read),
  createContact: (partnerId: number, input: Creation<CrmInterlocutorInput>) =>
    request<{ id: number }>(`/partners/${partnerId}/contacts`, create(input)),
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
    request<CrmOpportunityPage>(withQuery("/opportunities", filters), read),
  createOpportunity: (input: Creation<CrmOpportunityInput>) => request<{ id: number }>("/opportunities", create(input)),
  updateOpportunity: (id: number, input: Update<CrmOpportunityInput>) => request(`/opportunities/${id}`, update(input)),

  activities: (filters: CrmRecordQuery = {}) => request<CrmActivityPage>(withQuery("/activities", filters), read),
  createActivity: (input: Creation<CrmActivityInput>) => request<{ id: number }>("/activities", create(input)),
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
  goals: (period: string) => request<CrmGoal[]>(withQuery("/goals", { period }), read),
  saveGoal: (input: CrmGoalInput) => request("/goals", replace(input)),
  report: (dimension: CrmReportDimension) => request<CrmReport>(withQuery("/reports", { dimension }), read),
  exportData: (subject: CrmExportSubject) => request<CrmExport>(withQuery("/reports/export", { subject }), read),
});
