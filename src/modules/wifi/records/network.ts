import * as v from "valibot";
import { recordId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { metadataSchema } from "./metadata";

export const wifiSecurityModes = ["open", "wpa2Psk", "wpa3Psk", "wpa2Wpa3Psk"] as const;
export type WifiSecurityMode = (typeof wifiSecurityModes)[number];
export const wifiSecurityWords = {
  open: "Ouvert",
  wpa2Psk: "WPA2-PSK",
  wpa3Psk: "WPA3-PSK",
  wpa2Wpa3Psk: "WPA2/WPA3-PSK",
} satisfies Words<WifiSecurityMode>;

export const wifiAccessModes = ["none", "voucher", "captivePortal", "radius", "hybrid"] as const;
export type WifiAccessMode = (typeof wifiAccessModes)[number];
export const wifiAccessWords = {
  none: "Aucun contrôle Brevantil",
  voucher: "Tickets / vouchers",
  captivePortal: "Portail captif",
  radius: "RADIUS",
  hybrid: "Hybride",
} satisfies Words<WifiAccessMode>;

/** One SSID of a router. Its passphrase is sent, and never comes back. */
export type WifiNetwork = {
  /** Null for a network that is observed but not managed. */
  networkId: number | null;
  deviceId: number;
  deviceName: string;
  ssid: string;
  providerInterfaceName: string;
  providerStack: "wifi" | "wireless";
  band: string | null;
  frequency: string | number | null;
  securityMode: WifiSecurityMode | "unknown";
  accessMode: WifiAccessMode;
  managed: boolean;
  enabled: boolean;
  /** The radio that carries a virtual SSID. */
  masterInterfaceName: string | null;
  providerExternalId: string;
};

export type WifiWirelessState = {
  radios: { interfaceName: string; band: string | null }[];
  supportsVirtualAccessPoints: boolean;
};

/** Its limit of 32 bytes is the router’s: the server refuses more. */
export const ssidSchema = requiredText(255, "Le SSID est obligatoire.");

/** What is wrong with a passphrase, if anything. Spaces count: it is never trimmed. */
export const passphraseFault = (text: string | null | undefined) => {
  if (!text || text.length < 8 || text.length > 63)
    return "Le mot de passe Wi‑Fi doit contenir entre 8 et 63 caractères.";
  // Devices encode other characters in different ways, and some then can't join.
  return /^[ -~]+$/.test(text)
    ? ""
    : "Le mot de passe Wi‑Fi ne peut contenir ni accent, ni emoji, ni apostrophe courbe (’).";
};

export const needsPortal = (accessMode: WifiAccessMode) => accessMode !== "none" && accessMode !== "radius";

const access = { accessMode: v.picklist(wifiAccessModes), portalId: v.nullable(recordId()) };
const security = v.object({ securityMode: v.picklist(wifiSecurityModes), passphrase: v.nullable(v.string()) });
const broadcast = { ssid: ssidSchema, enabled: v.boolean() };

/** The security is sent only when it changes. */
export const wifiNetworkChangeSchema = v.object({ ...broadcast, ...v.partial(security).entries, ...access });
export type WifiNetworkChange = v.InferOutput<typeof wifiNetworkChangeSchema>;

export const wifiNetworkInputSchema = v.object({
  deviceId: recordId(),
  masterInterfaceName: v.string(),
  ...broadcast,
  ...security.entries,
  ...access,
  metadata: metadataSchema,
});
export type WifiNetworkInput = v.InferOutput<typeof wifiNetworkInputSchema>;

export const wifiNetworkAdoptionSchema = v.object({
  deviceId: recordId(),
  providerInterfaceName: v.string(),
  ...access,
  metadata: metadataSchema,
});
export type WifiNetworkAdoption = v.InferOutput<typeof wifiNetworkAdoptionSchema>;
