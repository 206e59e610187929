import * as v from "valibot";
import { requiredText } from "@/core/records/inputs";
import type { WifiDiscoveryReport } from "./discovery";
import { ssidSchema } from "./network";

export const wifiProvisioningModes = ["preserveExisting", "configureNew"] as const;
export type WifiProvisioningMode = (typeof wifiProvisioningModes)[number];

/** A status is `current`, `completed`, `skipped`, or another word for what hasn’t been reached. */
export type WifiProvisioningStep = {
  number: number;
  title: string;
  status: string;
  phases: { stage: string; title: string; status: string }[];
};

/** The onboarding of one router. */
export type WifiRouterProvisioning = {
  deviceId: number | null;
  mode: WifiProvisioningMode;
  stage: string;
  progress: {
    currentStep: number;
    totalSteps: number;
    currentPhase: { title: string; message: string };
    steps: WifiProvisioningStep[];
  };
  /** Holds the router’s credentials: it is copied, never shown. */
  routerAccessScript: string | null;
  routerUsername: string;
  /** The code of what stopped the last attempt. */
  lastError: string | null;
  /** The code of a problem that doesn’t stop the onboarding. */
  temporaryError: string | null;
  canResume: boolean;
  discovery: WifiDiscoveryReport | null;
};

export const routerNameSchema = requiredText(120, "Donnez un nom au routeur.");

export const wifiProvisioningInputSchema = v.object({
  name: routerNameSchema,
  mode: v.picklist(wifiProvisioningModes),
  routerosMajor: v.number(),
  bootstrapWan: v.nullable(v.object({ interfaceName: v.null(), connectionMode: v.literal("dhcp") })),
  wireless: v.nullable(v.object({ ssid: ssidSchema })),
});
export type WifiProvisioningInput = v.InferOutput<typeof wifiProvisioningInputSchema>;

export const wifiDiscoveryApprovalSchema = v.object({ interfaceAssignments: v.array(v.unknown()) });
export type WifiDiscoveryApproval = v.InferOutput<typeof wifiDiscoveryApprovalSchema>;
