import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { moduleScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import { type RhEvaluation, type RhEvaluationInput, rhEvaluationInput } from "@/modules/rh/records/followUp";
import { announceChange } from "../announceChange";
import { checkEmployee, nameOf } from "../employes/employees";

type StoredEvaluation = RhEvaluationInput & { id: number; espaceId: number; createdAt: string };
const evaluations = collection<StoredEvaluation>()("rhEvaluations", "id");

const mayRead = moduleScope("rh", "rh.evaluations.read");
const mayManage = moduleScope("rh", "rh.evaluations.manage", "rh.employees.read");

export const evaluationRoutes: Area = ({ get, post }) => {
  get("/api/rh/evaluations", mayRead, ({ own }) =>
    own(evaluations)
      .all()
      .reverse()
      .map(
        ({ espaceId, employeeId, ...evaluation }): RhEvaluation => ({
          ...evaluation,
          employeeName: nameOf(own, { employeeId }),
        }),
      ),
  );

  post("/api/rh/evaluations", mayManage, (context) => {
    addEvaluation(context.own, parseInput(rhEvaluationInput, context.body));
    announceChange(context);
  });
};

export const addEvaluation = (own: Own, input: RhEvaluationInput, createdAt = now()) => {
  checkEmployee(own, input.employeeId);
  return own(evaluations).add({ ...input, createdAt });
};
