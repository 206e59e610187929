/*
 * Validates the settings of a captive portal and derives its types from the same schema, so that
 * rules and types can't drift apart. A stored portal is the input plus its id, and a template
 * carries the same kind of free metadata.
 */
import * as v from "valibot";
import { optionalText, requiredText } from "@/core/records/inputs";
import { metadataSchema, type WifiMetadata } from "./metadata";

/**
 * Needs the leading `#`: `#00aaff` passes, while `00aaff` and `red` fail with this message.
 */
const color = v.pipe(v.string(), v.hexColor("Cette couleur est invalide."));

/**
 * Items of `blocks` and values in `metadata` pass as `unknown`, so their readers must narrow them;
 * `readWifiPortalDesign` does so for the design.
 */
export const wifiPortalInputSchema = v.object({
  name: requiredText(180),
  slug: requiredText(180),
  logoUrl: optionalText(2000),
  backgroundUrl: optionalText(2000),
  primaryColor: color,
  secondaryColor: color,
  welcomeTitle: requiredText(180),
  welcomeText: optionalText(2000),
  termsText: optionalText(20_000),
  supportPhone: optionalText(40),
  supportEmail: optionalText(254),
  defaultLanguage: requiredText(12),
  redirectUrl: optionalText(2000),
  authenticationModes: v.array(requiredText(40)),
  templateKey: requiredText(80),
  blocks: v.array(v.unknown()),
  active: v.boolean(),
  /** Holds the design, under `portalDesign`. */
  metadata: metadataSchema,
});
export type WifiPortalInput = v.InferOutput<typeof wifiPortalInputSchema>;

export type WifiPortal = WifiPortalInput & { portalId: number };

export type WifiPortalTemplate = { templateKey: string; name: string; metadata: WifiMetadata };
