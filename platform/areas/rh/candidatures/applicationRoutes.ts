/*
 * Serves the recruiting side: staff list and read the applications of their workspace, decide on
 * them, plan interviews and hire. Each post loads the application through the caller's own
 * workspace, parses the body, checks the stage, writes, and announces the change last. The stage
 * is the state that ties the steps together, and moveApplication is what changes it.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { moduleScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import {
  type RhApplication,
  type RhApplicationSummary,
  type RhHireInput,
  type RhInterviewInput,
  rhDecisionInput,
  rhDecisions,
  rhHireInput,
  rhInterviewInput,
} from "@/modules/rh/records/application";
import { lieuRecords } from "../../workspace/lieux";
import { announceChange } from "../announceChange";
import { createEmployee } from "../employes/employees";
import { applications, moveApplication, requireApplication, type StoredApplication } from "./applications";

const mayRead = moduleScope("rh", "rh.applications.read");
const mayManage = moduleScope("rh", "rh.applications.manage");
/**
 * Hiring names the employee right as well, because it writes an employee record besides moving the
 * application.
 */
const mayHire = moduleScope("rh", "rh.applications.manage", "rh.employees.manage");

/** What the staff of the workspace that recruits does with the applications. */
export const applicationRoutes: Area = ({ get, post }) => {
  // Reversing the stored order puts the application added last at the top.
  get("/api/rh/applications", mayRead, ({ own }) =>
    own(applications)
      .all()
      .map(({ id, fullName, offerTitle, status }): RhApplicationSummary => ({ id, fullName, offerTitle, status }))
      .reverse(),
  );

  get("/api/rh/applications/:id", mayRead, ({ own, params }) => toApplication(requireApplication(own, params.id)));

  post("/api/rh/applications/:id/status", mayManage, (context) => {
    const { own, params, body } = context;
    const application = requireApplication(own, params.id);
    const { status, note } = parseInput(rhDecisionInput, body);
    // rhDecisions lists, for each stage, the decisions that may follow it. The check has to happen
    // here, since moveApplication writes whatever status it is given.
    if (!rhDecisions[application.status].some((decision) => decision.status === status)) throw wrongStage();
    moveApplication(own, application.id, status, note);
    announceChange(context);
  });

  post("/api/rh/applications/:id/interviews", mayManage, (context) => {
    const { own, params, body } = context;
    const application = requireApplication(own, params.id);
    planInterview(own, application, parseInput(rhInterviewInput, body));
    announceChange(context);
  });

  post("/api/rh/applications/:id/hire", mayHire, (context) => {
    const { own, params, body } = context;
    const application = requireApplication(own, params.id);
    // The id returned to the client is that of the new employee record, not of the application.
    const { id } = hire(own, application, parseInput(rhHireInput, body));
    announceChange(context);
    return { id };
  });
};

const wrongStage = () => new Refusal(409, "invalidState", "L’étape actuelle de cette candidature ne le permet pas.");

/** The first interview brings a shortlisted application to its stage. */
export const planInterview = (
  own: Own,
  { id, status, interviews }: StoredApplication,
  { lieuId, ...interview }: RhInterviewInput,
  plannedAt = now(),
) => {
  // A further interview is allowed while the application is already at the interview stage; at
  // other stages nothing is written.
  if (status !== "shortlisted" && status !== "interview") throw wrongStage();
  // The place is optional: without a lieuId the interview simply has no place name. A given one
  // must be an unarchived place of the recruiting workspace, or the field is refused.
  const lieu = lieuId && own(lieuRecords).find({ id: lieuId, archiveLe: null });
  if (lieuId && !lieu) throw invalidField("lieuId", "Choisissez un lieu actif de votre espace.");
  // The name of the place is copied into the interview, so renaming the place later leaves it as
  // it was. Ids count up within one application: with two interviews planned, the next gets 3.
  const planned = { id: interviews.length + 1, ...interview, lieuNom: lieu ? lieu.nom : null };
  own(applications).change(id, { interviews: [...interviews, planned] });
  // Only the first interview adds a step to the history, with the interview's notes as its note.
  // moveApplication changes status and history alone, so the interview saved just above stays.
  if (status === "shortlisted") moveApplication(own, id, "interview", interview.notes, plannedAt);
};

const hire = (
  own: Own,
  { id, status, fullName, email, phone }: StoredApplication,
  { jobTitle, department, startedOn }: RhHireInput,
) => {
  // Since hiring moves the application on to "hired", a second attempt stops here and creates no
  // second employee.
  if (status !== "accepted") throw wrongStage();
  moveApplication(own, id, "hired", "");
  // The employee starts without an end date and without a linked account, even though the
  // candidate applied with one.
  const employment = { jobTitle, department, startedOn, endedOn: null, utilisateurId: null };
  return createEmployee(own, { fullName, email, phone, ...employment }, id);
};

/**
 * Drops the four fields that only the stored record has, so the workspace, the offer id, the
 * candidate's account and the creation date do not reach the recruiter's client.
 */
const toApplication = ({
  espaceId,
  offerId,
  utilisateurId,
  createdAt,
  ...application
}: StoredApplication): RhApplication => application;
