import * as v from "valibot";
import { type WifiPlanLimitsInput, wifiPlanLimitsInputSchema } from "../records/plan";

/** What one unit of a field is in seconds, bytes and bits a second. */
const [minute, megabyte, kilobit] = [60, 1_000_000, 1000];

/** An empty field is null: unlimited. */
const limitIn = (unit: number, label: string) =>
  v.nullable(
    v.pipe(
      v.number(`${label} doit être positif.`),
      v.gtValue(0, `${label} doit être positif.`),
      v.transform((typed) => Math.round(typed * unit)),
      v.safeInteger(`${label} est trop élevé.`),
      v.minValue(1, "Cette valeur est trop petite."),
    ),
  );

const { planId, maxConcurrentSessions } = wifiPlanLimitsInputSchema.entries;

/** From the units that a person types to those that a router takes. */
export const limitsFormSchema = v.pipe(
  v.object({
    planId,
    validityMinutes: limitIn(minute, "Le délai de validité"),
    usageMinutes: limitIn(minute, "Le temps d’utilisation"),
    dataLimitMb: limitIn(megabyte, "Le quota"),
    uploadRateKbps: limitIn(kilobit, "Le débit montant"),
    downloadRateKbps: limitIn(kilobit, "Le débit descendant"),
    maxConcurrentSessions,
  }),
  v.transform(
    (converted): WifiPlanLimitsInput => ({
      planId: converted.planId,
      validitySeconds: converted.validityMinutes,
      usageLimitSeconds: converted.usageMinutes,
      dataLimitBytes: converted.dataLimitMb,
      uploadRateBps: converted.uploadRateKbps,
      downloadRateBps: converted.downloadRateKbps,
      maxConcurrentSessions: converted.maxConcurrentSessions,
    }),
  ),
);
export type WifiRouterPlanForm = v.InferInput<typeof limitsFormSchema>;

const inUnit = (limit: number | null, unit: number) => (limit === null ? null : limit / unit);

export const toLimitsForm = (limits: WifiPlanLimitsInput): WifiRouterPlanForm => ({
  planId: limits.planId,
  validityMinutes: inUnit(limits.validitySeconds, minute),
  usageMinutes: inUnit(limits.usageLimitSeconds, minute),
  dataLimitMb: inUnit(limits.dataLimitBytes, megabyte),
  uploadRateKbps: inUnit(limits.uploadRateBps, kilobit),
  downloadRateKbps: inUnit(limits.downloadRateBps, kilobit),
  maxConcurrentSessions: limits.maxConcurrentSessions,
});
