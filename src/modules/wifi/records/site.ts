/*
 * Defines a Wi-Fi site as it is read, and the schemas that check the input for a new site or a
 * change to one. The list of statuses is the source of both the status type and the picklist in
 * the schema, so a new status starts there and then needs its label.
 */
import * as v from "valibot";
import { optionalText, requiredId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { metadataSchema, type WifiMetadata } from "./metadata";

export const wifiSiteStatuses = ["active", "inactive", "maintenance"] as const;
export type WifiSiteStatus = (typeof wifiSiteStatuses)[number];

export const wifiSiteStatusLabels = {
  active: ["Actif", "good"],
  inactive: "Inactif",
  maintenance: ["Maintenance", "info"],
} satisfies Words<WifiSiteStatus>;

export type WifiSite = {
  siteId: number;
  name: string;
  description: string | null;
  status: WifiSiteStatus;
  lieuId: number;
  /** These three are the place’s. */
  address: string | null;
  city: string | null;
  country: string | null;
  deviceCount: number;
  onlineDeviceCount: number;
  activeSessionCount: number;
  openAlertCount: number;
  metadata: WifiMetadata;
};

export const wifiSiteInputSchema = v.object({
  name: requiredText(180),
  description: optionalText(1000),
  status: v.pipe(v.nullable(v.string()), v.picklist(wifiSiteStatuses, "Le statut du site Wi-Fi est invalide.")),
  metadata: metadataSchema,
  lieuId: requiredId("Sélectionnez le lieu où le site sera installé."),
});
/**
 * The schema lets a null status in only so that the picklist can refuse it with its own message;
 * this output type therefore holds one of the listed statuses.
 */
export type WifiSiteInput = v.InferOutput<typeof wifiSiteInputSchema>;

/** The place is sent only when it changes. */
export const wifiSiteChangeSchema = v.object({
  ...v.pick(wifiSiteInputSchema, ["name", "description", "status"]).entries,
  lieuId: v.optional(wifiSiteInputSchema.entries.lieuId),
});
export type WifiSiteChange = v.InferOutput<typeof wifiSiteChangeSchema>;
