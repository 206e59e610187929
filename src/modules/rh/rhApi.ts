import { activeEspaceRequest } from "@/core/api/activeEspace";
import { requestPublicJson } from "@/core/api/apiClient";
import { formBody } from "@/core/api/formBody";
import { create, read } from "@/core/api/requestInits";
import type {
  RhApplication,
  RhApplicationInput,
  RhApplicationSummary,
  RhCandidateApplication,
  RhCandidateDocuments,
  RhDecisionInput,
  RhHireInput,
  RhInterviewInput,
  RhPublicOffer,
} from "./records/application";
import type { RhEmployee, RhEmployeeInput } from "./records/employee";
import type {
  RhContract,
  RhContractInput,
  RhEvaluation,
  RhEvaluationInput,
  RhLeave,
  RhLeaveDecisionInput,
  RhLeaveInput,
} from "./records/followUp";
import type { RhOffer, RhOfferPayload, RhOfferStatus } from "./records/offer";
import type { RhPayroll, RhPayrollInput } from "./records/payroll";

/** Reads a path, or posts to it: changes are posted to the record's own path. */
const rhRequest = async <Data = unknown>(path: string, body?: object) =>
  (await activeEspaceRequest(`/api/rh${path}`, body ? create(body) : read)) as Data;

/** The offer alone travels as JSON; with a new poster, as a form. */
const rhSaveOffer = <Data>(path: string, offer: RhOfferPayload, poster: File | null) =>
  rhRequest<Data>(path, poster ? formBody({ offer: JSON.stringify(offer), poster }) : offer);

type Created = { id: number };

/** One operation for each route that the module’s pages call. */
export const rhApi = Object.freeze({
  offers: () => rhRequest<RhOffer[]>("/offers"),
  offer: (id: number) => rhRequest<RhOffer>(`/offers/${id}`),
  createOffer: (offer: RhOfferPayload, poster: File | null) => rhSaveOffer<Created>("/offers", offer, poster),
  updateOffer: (id: number, offer: RhOfferPayload, poster: File | null) => rhSaveOffer(`/offers/${id}`, offer, poster),
  moveOffer: (id: number, status: RhOfferStatus) => rhRequest(`/offers/${id}/status`, { status }),

  applications: () => rhRequest<RhApplicationSummary[]>("/applications"),
  application: (id: number) => rhRequest<RhApplication>(`/applications/${id}`),
  decide: (id: number, decision: RhDecisionInput) => rhRequest(`/applications/${id}/status`, decision),
  planInterview: (id: number, interview: RhInterviewInput) => rhRequest(`/applications/${id}/interviews`, interview),
  hire: (id: number, hiring: RhHireInput) => rhRequest<Created>(`/applications/${id}/hire`, hiring),

  employees: () => rhRequest<RhEmployee[]>("/employees"),
  employee: (id: number) => rhRequest<RhEmployee>(`/employees/${id}`),
  createEmployee: (employee: RhEmployeeInput) => rhRequest<Created>("/employees", employee),
  updateEmployee: (id: number, employee: RhEmployeeInput) => rhRequest(`/employees/${id}`, employee),

  contracts: () => rhRequest<RhContract[]>("/contracts"),
  createContract: (contract: RhContractInput) => rhRequest("/contracts", contract),
  leaves: () => rhRequest<RhLeave[]>("/leaves"),
  myLeaves: () => rhRequest<RhLeave[]>("/my-leaves"),
  requestLeave: (leave: RhLeaveInput) => rhRequest("/my-leaves", leave),
  decideLeave: (id: number, decision: RhLeaveDecisionInput) => rhRequest(`/leaves/${id}/decision`, decision),
  evaluations: () => rhRequest<RhEvaluation[]>("/evaluations"),
  createEvaluation: (evaluation: RhEvaluationInput) => rhRequest("/evaluations", evaluation),

  payrolls: () => rhRequest<RhPayroll[]>("/payrolls"),
  createPayroll: (payroll: RhPayrollInput) => rhRequest("/payrolls", payroll),
  updatePayroll: (id: number, payroll: RhPayrollInput) => rhRequest(`/payrolls/${id}`, payroll),
  closePayroll: (id: number) => rhRequest(`/payrolls/${id}/close`, {}),
});

/** What a candidate does, from a workspace of their own. */
export const recruitmentApi = Object.freeze({
  /** Without the session: the offer may be another workspace's. */
  offer: async (id: number) => (await requestPublicJson(`/api/rh/recruitment/offers/${id}`, read)) as RhPublicOffer,
  documents: () => rhRequest<RhCandidateDocuments>("/recruitment/documents"),
  apply: (offerId: number, application: RhApplicationInput) =>
    rhRequest(`/recruitment/offers/${offerId}/applications`, application),
  applications: () => rhRequest<RhCandidateApplication[]>("/recruitment/applications"),
});
