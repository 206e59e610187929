/*
 * Turns calls from the pages into requests to the rh module: reads, changes posted to a record's
 * own path, and creations that carry an id given by the caller. rhRequest chooses between reading
 * and posting by whether it gets a body, and rhCreate adds the creation id. One frozen object
 * serves the module's pages and another the candidates, whose reading of an offer is the one call
 * made outside the module's request. Nothing is kept here between calls.
 */
import { requestPublicJson } from "@/core/api/apiClient";
import { formBody } from "@/core/api/formBody";
import { moduleRequest } from "@/core/api/moduleRequest";
import { create, createOnce, read } from "@/core/api/requestInits";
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
import type { RhListedPayroll, RhPayroll, RhPayrollInput } from "./records/payroll";

/**
 * Paths below are relative to this module's own request, so they start at "/offers" and not at
 * "/api/rh".
 */
const request = moduleRequest("rh");

/** Reads a path, or posts to it: changes are posted to the record's own path. */
const rhRequest = <Data = unknown>(path: string, body?: object) => request<Data>(path, body ? create(body) : read);

/** A creation: sent again under the same id, it makes no second record. */
const rhCreate = <Data = unknown>(path: string, body: object, creationId: string) =>
  request<Data>(path, createOnce(body, creationId));

/** The offer alone travels as JSON; with a new poster, as a form. */
const offerBody = (offer: RhOfferPayload, poster: File | null) =>
  poster ? formBody({ offer: JSON.stringify(offer), poster }) : offer;

/**
 * The creations typed with this give the new record's id to the caller; the others, such as
 * planInterview, leave their answer unknown.
 */
type Created = { id: number };

/** One operation for each route that the module’s pages call. */
export const rhApi = Object.freeze({
  offers: () => rhRequest<RhOffer[]>("/offers"),
  offer: (id: number) => rhRequest<RhOffer>(`/offers/${id}`),
  // A retry must pass the same creationId, since a fresh one would stand for another offer. A
  // poster changes the shape of the body, not the path or the id.
  createOffer: (offer: RhOfferPayload, poster: File | null, creationId: string) =>
    rhCreate<Created>("/offers", offerBody(offer, poster), creationId),
  updateOffer: (id: number, offer: RhOfferPayload, poster: File | null) =>
    rhRequest(`/offers/${id}`, offerBody(offer, poster)),
  // The status has its own path, so a move sends nothing else of the offer and can't overwrite its
  // text.
  moveOffer: (id: number, status: RhOfferStatus) => rhRequest(`/offers/${id}/status`, { status }),

  applications: () => rhRequest<RhApplicationSummary[]>("/applications"),
  application: (id: number) => rhRequest<RhApplication>(`/applications/${id}`),
  decide: (id: number, decision: RhDecisionInput) => rhRequest(`/applications/${id}/status`, decision),
  planInterview: (id: number, interview: RhInterviewInput, creationId: string) =>
    rhCreate(`/applications/${id}/interviews`, interview, creationId),
  hire: (id: number, hiring: RhHireInput, creationId: string) =>
    rhCreate<Created>(`/applications/${id}/hire`, hiring, creationId),

  employees: () => rhRequest<RhEmployee[]>("/employees"),
  employee: (id: number) => rhRequest<RhEmployee>(`/employees/${id}`),
  createEmployee: (employee: RhEmployeeInput, creationId: string) =>
    rhCreate<Created>("/employees", employee, creationId),
  updateEmployee: (id: number, employee: RhEmployeeInput) => rhRequest(`/employees/${id}`, employee),

  contracts: () => rhRequest<RhContract[]>("/contracts"),
  createContract: (contract: RhContractInput, creationId: string) => rhCreate("/contracts", contract, creationId),
  leaves: () => rhRequest<RhLeave[]>("/leaves"),
  // A person's own leaves are read and requested under /my-leaves, while those to decide on are
  // under /leaves.
  myLeaves: () => rhRequest<RhLeave[]>("/my-leaves"),
  requestLeave: (leave: RhLeaveInput, creationId: string) => rhCreate("/my-leaves", leave, creationId),
  decideLeave: (id: number, decision: RhLeaveDecisionInput) => rhRequest(`/leaves/${id}/decision`, decision),
  evaluations: () => rhRequest<RhEvaluation[]>("/evaluations"),
  createEvaluation: (evaluation: RhEvaluationInput, creationId: string) =>
    rhCreate("/evaluations", evaluation, creationId),

  // A closed payroll in this list may lack its lines and nets, so check for them, or read the
  // payroll by its id to have them.
  payrolls: () => rhRequest<RhListedPayroll[]>("/payrolls"),
  payroll: (id: number) => rhRequest<RhPayroll>(`/payrolls/${id}`),
  createPayroll: (payroll: RhPayrollInput, creationId: string) => rhCreate<Created>("/payrolls", payroll, creationId),
  updatePayroll: (id: number, payroll: RhPayrollInput) => rhRequest(`/payrolls/${id}`, payroll),
  // The empty object is needed: without a body, rhRequest would send a read and the payroll would
  // stay open.
  closePayroll: (id: number) => rhRequest(`/payrolls/${id}/close`, {}),
});

/** What a candidate does, from a workspace of their own. */
export const recruitmentApi = Object.freeze({
  /** Without the session: the offer may be another workspace's. */
  offer: async (id: number) => (await requestPublicJson(`/api/rh/recruitment/offers/${id}`, read)) as RhPublicOffer,
  // Unlike the offer above, the candidate's documents and applications go through the module's own
  // request.
  documents: () => rhRequest<RhCandidateDocuments>("/recruitment/documents"),
  apply: (offerId: number, application: RhApplicationInput, creationId: string) =>
    rhCreate(`/recruitment/offers/${offerId}/applications`, application, creationId),
  applications: () => rhRequest<RhCandidateApplication[]>("/recruitment/applications"),
});
