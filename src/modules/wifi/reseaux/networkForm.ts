/*
 * Fills the network form, checks it and turns it into the body of a creation or an update.
 * `networkFormValues` gives the starting values, the schema checks them, and `createNetwork` or
 * `updateNetwork` joins the parts built by `settingsOf` and `securityOf`.
 */
import * as v from "valibot";
import { InputError } from "@/core/records/apiErrors";
import {
  needsPortal,
  passphraseFault,
  ssidSchema,
  type WifiNetwork,
  wifiAccessModes,
  wifiSecurityModes,
} from "../records/network";
import { wifiApi } from "../wifiApi";

/**
 * The partial check needs only its three fields to be valid, so a bad passphrase is reported even
 * beside other errors, and `forward` puts the message on its field. An edit of the SSID alone
 * passes with an empty passphrase, as `securityTouched` is false.
 */
export const networkFormSchema = v.pipe(
  v.object({
    deviceId: v.nullable(v.number()),
    masterInterfaceName: v.nullable(v.string()),
    ssid: ssidSchema,
    securityMode: v.pipe(v.nullable(v.string()), v.picklist(wifiSecurityModes)),
    /** Whether the security is sent: always for a new network, otherwise once it or the passphrase was touched. */
    securityTouched: v.boolean(),
    passphrase: v.string(),
    accessMode: v.pipe(v.nullable(v.string()), v.picklist(wifiAccessModes)),
    enabled: v.boolean(),
  }),
  v.forward(
    v.partialCheck(
      [["securityMode"], ["securityTouched"], ["passphrase"]],
      ({ securityMode, securityTouched, passphrase }) =>
        securityMode === "open" || !securityTouched || !passphraseFault(passphrase),
      ({ input }) => passphraseFault(input.passphrase),
    ),
    ["passphrase"],
  ),
);
export type NetworkFormValues = v.InferInput<typeof networkFormSchema>;
export type NetworkForm = v.InferOutput<typeof networkFormSchema>;

/**
 * An `unknown` mode shows as `open`, but isn't sent unless the security is touched.
 */
export const networkFormValues = (network?: WifiNetwork): NetworkFormValues => ({
  deviceId: network?.deviceId ?? null,
  masterInterfaceName: network?.masterInterfaceName ?? null,
  ssid: network?.ssid ?? "",
  securityMode: network?.securityMode === "unknown" ? "open" : (network?.securityMode ?? "wpa2Psk"),
  securityTouched: !network,
  passphrase: "",
  accessMode: network?.accessMode ?? "none",
  enabled: network?.enabled ?? true,
});

/**
 * Drops a passphrase typed before the mode became `open`.
 */
const securityOf = ({ securityMode, passphrase }: NetworkForm) => ({
  securityMode,
  passphrase: securityMode === "open" ? null : passphrase,
});

/**
 * The portal is read before the write, so a failed read stops the save.
 */
const settingsOf = async (siteId: number, { ssid, enabled, accessMode }: NetworkForm) => ({
  ssid,
  enabled,
  accessMode,
  portalId: needsPortal(accessMode) ? (await wifiApi.portal(siteId)).portalId : null,
});

export const createNetwork = async (
  siteId: number,
  form: NetworkForm,
  supportsVirtualAccessPoints: boolean,
  creationId: string,
) => {
  const { deviceId, masterInterfaceName } = form;
  // Checked first: without a router, support for virtual access points is also false, and the next
  // message would mislead.
  if (deviceId === null) throw new InputError({ deviceId: ["Le routeur est obligatoire."] });
  if (!supportsVirtualAccessPoints) throw new Error("Ce routeur ne permet pas de créer un SSID supplémentaire.");
  if (!masterInterfaceName)
    throw new InputError({ masterInterfaceName: ["Sélectionnez la radio qui diffusera le réseau."] });
  const settings = await settingsOf(siteId, form);
  const input = { deviceId, masterInterfaceName, ...settings, ...securityOf(form), metadata: {} };
  return wifiApi.createNetwork(siteId, input, creationId);
};

export const updateNetwork = async (siteId: number, networkId: number, form: NetworkForm) =>
  wifiApi.updateNetwork(siteId, networkId, {
    ...(await settingsOf(siteId, form)),
    ...(form.securityTouched && securityOf(form)),
  });
