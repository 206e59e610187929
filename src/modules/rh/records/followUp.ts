import * as v from "valibot";
import { fullDate, optionalDate, requiredId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { amountText, endBeforeStart, endsAfterStart } from "./fields";

// What follows a hiring: contracts, leave and evaluations.

const employeeId = requiredId("Choisissez un employé.");

export type RhContract = {
  id: number;
  employeeId: number;
  employeeName: string;
  title: string;
  startsOn: string;
  endsOn: string | null;
  remuneration: string;
  currency: string;
  notes: string;
};

export const rhContractInput = v.pipe(
  v.object({
    employeeId,
    title: requiredText(200),
    startsOn: fullDate,
    endsOn: optionalDate,
    remuneration: amountText,
    notes: requiredText(5000),
  }),
  v.forward(
    v.check(({ startsOn, endsOn }) => endsAfterStart(startsOn, endsOn), endBeforeStart),
    ["endsOn"],
  ),
);
export type RhContractInput = v.InferOutput<typeof rhContractInput>;

export const rhLeaveStatusLabels = {
  requested: ["Demandée", "warning"],
  approved: ["Approuvée", "good"],
  rejected: "Refusée",
} satisfies Words;

export type RhLeave = {
  id: number;
  employeeName: string;
  startsOn: string;
  endsOn: string;
  status: keyof typeof rhLeaveStatusLabels;
  /** The period that was granted; null until then. */
  recordedStartsOn: string | null;
  recordedEndsOn: string | null;
  reason: string;
  decisionNote: string;
};

export const rhLeaveInput = v.pipe(
  v.object({ startsOn: fullDate, endsOn: fullDate, reason: requiredText(5000) }),
  v.forward(
    v.check(({ startsOn, endsOn }) => endsAfterStart(startsOn, endsOn), endBeforeStart),
    ["endsOn"],
  ),
);
export type RhLeaveInput = v.InferOutput<typeof rhLeaveInput>;

const note = requiredText(5000, "Indiquez le motif de la décision.");
export const rhLeaveDecisionInput = v.variant("status", [
  v.pipe(
    v.object({ status: v.literal("approved"), note, recordedStartsOn: fullDate, recordedEndsOn: fullDate }),
    v.forward(
      v.check(
        ({ recordedStartsOn, recordedEndsOn }) => endsAfterStart(recordedStartsOn, recordedEndsOn),
        endBeforeStart,
      ),
      ["recordedEndsOn"],
    ),
  ),
  v.object({ status: v.literal("rejected"), note, recordedStartsOn: v.null(), recordedEndsOn: v.null() }),
]);
export type RhLeaveDecisionInput = v.InferOutput<typeof rhLeaveDecisionInput>;

export type RhEvaluation = {
  id: number;
  employeeName: string;
  /** A period or a context. */
  period: string;
  assessment: string;
  objectives: string;
  createdAt: string;
};

export const rhEvaluationInput = v.object({
  employeeId,
  period: requiredText(200),
  assessment: requiredText(10_000),
  objectives: requiredText(10_000),
});
export type RhEvaluationInput = v.InferOutput<typeof rhEvaluationInput>;
