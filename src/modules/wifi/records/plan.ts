import * as v from "valibot";
import { optionalText, recordId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { metadataSchema } from "./metadata";

/** When the access of a ticket starts, in the order offered. */
export const wifiPlanActivationModes = ["onSale", "onFirstConnection", "manual", "scheduled"] as const;
export const wifiPlanActivationWords = {
  onSale: "À la vente",
  onFirstConnection: "À la première connexion",
  manual: "Manuellement",
  scheduled: "À la date programmée",
} satisfies Words<(typeof wifiPlanActivationModes)[number]>;

/** The label has its article: "Le nombre d’appareils". */
export const positiveCount = (label: string) => {
  const message = `${label} doit être un entier positif.`;
  return v.pipe(v.number(message), v.safeInteger(message), v.minValue(1, message));
};

const invalidPrice = "Le prix du plan est invalide.";

export const wifiPlanInputSchema = v.object({
  name: requiredText(180, "Le nom du plan est obligatoire."),
  /** Can’t change after the creation. */
  code: requiredText(80, "Le code du plan est obligatoire."),
  description: optionalText(1000),
  /** A number, or the text of the form’s field. */
  price: v.pipe(
    v.union([v.number(), v.pipe(v.string(), v.trim(), v.nonEmpty(invalidPrice))], invalidPrice),
    v.transform(Number),
    v.check((price) => price >= 0 && price <= 1e11, invalidPrice),
  ),
  /** The devices that may connect with one ticket. */
  maxDevices: positiveCount("Le nombre d’appareils"),
  activationMode: v.pipe(
    v.nullable(v.string()),
    v.picklist(wifiPlanActivationModes, "Choisissez un mode d’activation."),
  ),
  /** Only active plans are offered for sale, batches and stations. */
  active: v.boolean(),
  metadata: metadataSchema,
});
export type WifiPlanInput = v.InferOutput<typeof wifiPlanInputSchema>;

export type WifiPlan = WifiPlanInput & { planId: number; currency: string };

const limit = v.nullable(positiveCount("Ce plafond"));

/** What one router enforces for a plan. Null is unlimited. */
export const wifiPlanLimitsInputSchema = v.object({
  planId: recordId(),
  validitySeconds: limit,
  usageLimitSeconds: limit,
  dataLimitBytes: limit,
  uploadRateBps: limit,
  downloadRateBps: limit,
  maxConcurrentSessions: positiveCount("Le nombre de sessions simultanées"),
});
export type WifiPlanLimitsInput = v.InferOutput<typeof wifiPlanLimitsInputSchema>;
export type WifiPlanLimits = Omit<WifiPlanLimitsInput, "planId">;

export type WifiRouterPlanConfiguration = WifiPlanLimitsInput & {
  planName: string;
  planCode: string;
  /** False while the router has no profile for this plan. */
  configured: boolean;
};
