import type { Area } from "@platform/core/area";
import { formatDay } from "@platform/core/calendar/formatDay";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { moduleScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import {
  type RhLeave,
  type RhLeaveDecisionInput,
  type RhLeaveInput,
  rhLeaveDecisionInput,
  rhLeaveInput,
} from "@/modules/rh/records/followUp";
import { announceChange } from "../announceChange";
import { employees, nameOf } from "../employes/employees";

type StoredLeave = Omit<RhLeave, "employeeName"> & { espaceId: number; employeeId: number };
export const leaves = collection<StoredLeave>()("rhLeaves", "id");

export const leaveRoutes: Area = ({ get, post }) => {
  get("/api/rh/leaves", moduleScope("rh", "rh.leave.read"), ({ own }) => listLeaves(own, own(leaves).all()));

  get("/api/rh/my-leaves", moduleScope("rh", "rh.read"), ({ own, utilisateur: { utilisateurId } }) => {
    const employee = own(employees).find({ utilisateurId });
    return listLeaves(own, employee ? own(leaves).where({ employeeId: employee.id }) : []);
  });

  post("/api/rh/my-leaves", moduleScope("rh", "rh.leave.request"), (context) => {
    requestLeave(context.own, context.utilisateur.utilisateurId, parseInput(rhLeaveInput, context.body));
    announceChange(context);
  });

  post("/api/rh/leaves/:id/decision", moduleScope("rh", "rh.leave.manage"), (context) => {
    const { own, params, body } = context;
    const leave = own(leaves).require(params.id, "Cette demande de congé n’existe pas.");
    decideLeave(own, leave, parseInput(rhLeaveDecisionInput, body));
    announceChange(context);
  });
};

/** A member asks for themselves: through the employee record that is linked to their account. */
export const requestLeave = (own: Own, utilisateurId: number, input: RhLeaveInput) => {
  const { id: employeeId } = orRefuse(
    own(employees).find({ utilisateurId }),
    "Votre compte n’est lié à aucun dossier d’employé. La personne qui gère les employés peut le choisir dans votre dossier, sous « Membre Brevantil lié ».",
    "invalidState",
    409,
  );
  return own(leaves).add({
    ...input,
    employeeId,
    status: "requested",
    recordedStartsOn: null,
    recordedEndsOn: null,
    decisionNote: "",
  });
};

export const decideLeave = (
  own: Own,
  { id, status, employeeId }: StoredLeave,
  { note, ...decision }: RhLeaveDecisionInput,
) => {
  if (status !== "requested") throw new Refusal(409, "invalidState", "Cette demande de congé a déjà été traitée.");
  if (decision.status === "approved")
    refuseOverlap(own, employeeId, decision.recordedStartsOn, decision.recordedEndsOn);
  return own(leaves).change(id, { ...decision, decisionNote: note });
};

const refuseOverlap = (own: Own, employeeId: number, start: string, end: string) => {
  for (const { recordedStartsOn, recordedEndsOn } of own(leaves).where({ employeeId, status: "approved" })) {
    if (!recordedStartsOn || !recordedEndsOn || recordedStartsOn > end || start > recordedEndsOn) continue;
    const period = `du ${formatDay(recordedStartsOn)} au ${formatDay(recordedEndsOn)}`;
    throw new Refusal(409, "conflict", `Cette personne a déjà un congé ${period} : choisissez d’autres dates.`);
  }
};

/** Those that wait for a decision come first, then the latest. */
const listLeaves = (own: Own, found: StoredLeave[]) => {
  const isDecided = ({ status }: StoredLeave) => Number(status !== "requested");
  return found
    .sort((one, other) => isDecided(one) - isDecided(other) || other.startsOn.localeCompare(one.startsOn))
    .map(({ espaceId, employeeId, ...leave }): RhLeave => ({ ...leave, employeeName: nameOf(own, { employeeId }) }));
};
