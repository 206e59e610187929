/*
 * Builds the stored rows of wireless networks and holds the rules they share: how radios map to
 * bands and how long a name may be. The observed and public variants go through addNetwork with
 * other settings, so numbering and defaults are decided in one place.
 */
import type { Own } from "@platform/core/own";
import { type StoredDevice, type StoredNetwork, wifiNetworks, wifiPortals } from "../collections";
import { wifiRefusal } from "../wifiContext";

/**
 * The band follows from the position alone: the first radio is given 5 GHz and any later one 2,4
 * GHz. With wifi1 and wifi2, wifi2 gets 2,4 GHz. Reordering the stored names would swap the bands.
 */
export const radiosOf = ({ capabilities }: StoredDevice) =>
  capabilities.wirelessRadioInterfaces.map((interfaceName, index) => ({
    interfaceName,
    band: index === 0 ? "5 GHz" : "2,4 GHz",
  }));

export const checkSsid = (ssid: string) => {
  // The limit counts bytes, not characters. An é takes two in UTF-8, so sixteen of them fit and
  // seventeen, at 34 bytes, do not.
  if (!ssid || Buffer.byteLength(ssid) > 32) throw wifiRefusal("wifiRouterWirelessSettingsInvalid", 400);
  return ssid;
};

type NetworkSettings = Pick<StoredNetwork, "ssid"> & Partial<StoredNetwork>;

/** A managed network, virtual if it names the radio that carries it. Its passphrase is the router’s alone. */
export const addNetwork = (own: Own, device: StoredDevice, settings: NetworkSettings) => {
  const { siteId, deviceId } = device;
  const { masterInterfaceName = null } = settings;
  const radios = radiosOf(device);
  // Without a carrying radio, or with a name that matches none, the first radio gives the band. A
  // router with no radio leaves it undefined, stored as null.
  const radio = radios.find(({ interfaceName }) => interfaceName === masterInterfaceName) ?? radios[0];
  // Counting starts after the radios, whose names are already taken. With two radios and three
  // stored networks the number is 6, giving wifi6 and *6; the external id is in hexadecimal, so 13
  // gives *D.
  const number = radios.length + own(wifiNetworks).where({ deviceId }).length + 1;
  // A network without a carrier takes the radio's own interface name; a virtual one gets a
  // numbered name. The settings are spread last, so they win over the defaults above them.
  return own(wifiNetworks).add({
    siteId,
    deviceId,
    providerInterfaceName: masterInterfaceName || !radio ? `wifi${number}` : radio.interfaceName,
    providerExternalId: `*${number.toString(16).toUpperCase()}`,
    providerStack: "wifi",
    masterInterfaceName,
    band: radio?.band ?? null,
    frequency: null,
    securityMode: "wpa2Psk",
    accessMode: "none",
    portalId: null,
    managed: true,
    enabled: true,
    ...settings,
  });
};

/** One that was on the router before Brevantil. */
export const addObservedNetwork = (own: Own, device: StoredDevice, settings: NetworkSettings) =>
  addNetwork(own, device, { ...settings, managed: false });

/** The one that tickets open. */
export const addPublicNetwork = (own: Own, device: StoredDevice, ssid: string) =>
  addNetwork(own, device, {
    ssid,
    securityMode: device.supportsPpsk ? "wpa2Psk" : "open",
    accessMode: "voucher",
    portalId: own(wifiPortals).find({ siteId: device.siteId })?.portalId ?? null,
  });
