/*
 * Finds, adds and presents plans, and keeps the limits that routers hold for them. Everything goes
 * through `own`, and refusals are thrown for the routes to pass on.
 */
import { espaces } from "@platform/core/accounts";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import type { RecordId } from "@platform/core/store";
import type { WifiPlan, WifiPlanInput, WifiPlanLimitsInput } from "@/modules/wifi/records/plan";
import { type StoredPlan, wifiPlanLimits, wifiPlans } from "../collections";

export const requirePlan = (own: Own, planId: RecordId) =>
  own(wifiPlans).require(planId, "Ce plan Wi-Fi n’existe pas.");

export const addPlan = (own: Own, input: WifiPlanInput) => {
  // Case is ignored, so `libre` collides with `LIBRE`; the code is stored as it was typed.
  if (own(wifiPlans).find(({ code }) => code.toUpperCase() === input.code.toUpperCase()))
    throw invalidField("code", "Un autre plan porte déjà ce code.");
  return own(wifiPlans).add(input);
};

/**
 * The currency is read from the workspace at each call, and `espaceId` is left out of the answer.
 */
export const toPlan = (own: Own, { espaceId, ...plan }: StoredPlan): WifiPlan => ({
  ...plan,
  currency: own(espaces).require(espaceId).devise,
});

/** Undefined while the router has no profile for the plan. */
export const findLimits = (own: Own, { deviceId, planId }: { deviceId: number; planId: number }) =>
  own(wifiPlanLimits).find({ deviceId, planId });

export const saveLimits = (own: Own, deviceId: number, input: WifiPlanLimitsInput) => {
  // Looking first keeps one row per router and plan: saving again changes that row and keeps its
  // `limitsId`.
  const before = findLimits(own, { deviceId, planId: input.planId });
  return before ? own(wifiPlanLimits).change(before.limitsId, input) : own(wifiPlanLimits).add({ ...input, deviceId });
};
