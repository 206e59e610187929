/*
 * Serves the workspace's plans, and the limits that each router enforces for them. A plan belongs
 * to the workspace, while its limits are stored per router and plan, so the two have separate
 * routes. Plan changes are announced to the open screens and recorded in the audit; input is
 * parsed and checked before either happens.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import {
  type WifiRouterPlanConfiguration,
  wifiPlanInputSchema,
  wifiPlanLimitsInputSchema,
} from "@/modules/wifi/records/plan";
import { type StoredDevice, type StoredPlan, wifiDevices, wifiPlanLimits, wifiPlans } from "../collections";
import { requireReachable } from "../routeurs/devices";
import { mayManage, mayRead } from "../scopes";
import { announce, devicePath, recordWifiChange, requireDevice } from "../wifiContext";
import { addPlan, findLimits, requirePlan, saveLimits, toPlan } from "./plans";

export const planRoutes: Area = ({ get, post, patch }) => {
  get("/api/wifi/plans", mayRead, ({ own }) =>
    own(wifiPlans)
      .all()
      .map((plan) => toPlan(own, plan)),
  );

  post("/api/wifi/plans", mayManage, (context) => {
    const { own, body } = context;
    const plan = addPlan(own, parseInput(wifiPlanInputSchema, body));
    announce(context, "wifi:planChanged");
    recordWifiChange(context, "Plan Wi-Fi ajouté", "plan", plan.planId);
    return toPlan(own, plan);
  });

  patch("/api/wifi/plans/:planId", mayManage, (context) => {
    const { own, params, body } = context;
    const { planId, code } = requirePlan(own, params.planId);
    const input = parseInput(wifiPlanInputSchema, body);
    // The body is a whole plan, so it must repeat the code. The comparison is exact: for `LIBRE`,
    // even `libre` is refused.
    if (input.code !== code) throw invalidField("code", "Le code d’un plan ne peut plus être modifié.");
    announce(context, "wifi:planChanged");
    recordWifiChange(context, "Plan Wi-Fi modifié", "plan", planId);
    return toPlan(own, own(wifiPlans).change(planId, input));
  });

  // The limits live on the router: they are neither read nor written while it doesn’t answer.
  get(`${devicePath}/plan-configurations`, mayRead, ({ own, params }) => {
    // The device is looked up first, so an unknown one is refused as such before its presence
    // matters.
    const device = requireReachable(requireDevice(own, params));
    return {
      plans: own(wifiPlans)
        .all()
        .map((plan) => toConfiguration(own, device, plan)),
    };
  });

  patch(`${devicePath}/plan-configurations`, mayManage, ({ own, params, body }) => {
    const device = requireDevice(own, params);
    const limits = parseInput(wifiPlanLimitsInputSchema, body);
    const plan = requirePlan(own, limits.planId);
    // Reachability is checked last, just before the write: a malformed body or an unknown plan is
    // refused first, even for a router that is offline.
    saveLimits(own, requireReachable(device).deviceId, limits);
    return toConfiguration(own, device, plan);
  });
};

/**
 * Answers one row for each plan, whether or not the router holds it; `configured` tells real
 * limits from suggested ones.
 */
const toConfiguration = (own: Own, { deviceId }: StoredDevice, plan: StoredPlan): WifiRouterPlanConfiguration => {
  const { planId } = plan;
  const held = findLimits(own, { deviceId, planId });
  // A router that lacks the plan is offered what another one enforces for it, or did before it was removed.
  const others = own(wifiPlanLimits).where({ planId });
  // The router's own limits win, then the first found on a router that still exists, then the last
  // of those left by removed routers. If router 1 held 90 seconds and is gone, router 2 is offered
  // 90 unless a remaining router has limits for the plan.
  const limits = held ?? others.find((other) => own(wifiDevices).get(other.deviceId)) ?? others.at(-1);
  // With no limits anywhere the fields are null, except the concurrent sessions, which start from
  // the plan's `maxDevices`.
  return {
    planId,
    planName: plan.name,
    planCode: plan.code,
    configured: Boolean(held),
    validitySeconds: limits?.validitySeconds ?? null,
    usageLimitSeconds: limits?.usageLimitSeconds ?? null,
    dataLimitBytes: limits?.dataLimitBytes ?? null,
    uploadRateBps: limits?.uploadRateBps ?? null,
    downloadRateBps: limits?.downloadRateBps ?? null,
    maxConcurrentSessions: limits?.maxConcurrentSessions ?? plan.maxDevices,
  };
};
