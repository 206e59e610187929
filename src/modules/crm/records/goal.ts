import * as v from "valibot";
import { optionalId } from "@/core/records/inputs";
import { amount, revision } from "./fields";
import type { CrmAssignment } from "./member";

const invalidPeriod = "Choisissez un mois valide.";

/** A month, as in "2026-01". */
export const goalPeriod = v.pipe(
  v.string(invalidPeriod),
  v.regex(/^\d{4}-(0[1-9]|1[0-2])$/, invalidPeriod),
  v.minValue("2000-01", invalidPeriod),
  v.maxValue("9998-12", invalidPeriod),
);

export const crmGoalInputSchema = v.object({
  period: goalPeriod,
  /** Null for the whole team. */
  assigneA: optionalId,
  targetAmount: v.pipe(amount, v.gtValue(0, "Saisissez un montant supérieur à 0.")),
  /** Null for a new goal. */
  revision: v.nullable(revision),
});
export type CrmGoalInput = v.InferOutput<typeof crmGoalInputSchema>;

export type CrmGoal = CrmAssignment & {
  id: number;
  period: string;
  targetAmount: number;
  currency: string;
  wonAmount: number;
  revision: string;
};
