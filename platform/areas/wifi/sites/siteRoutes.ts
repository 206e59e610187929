/*
 * Serves the list of sites, a single site, its creation and its change. Reading needs mayRead and
 * writing needs mayManage. A write parses the body, checks the place, announces the change to the
 * workspace and records it. Every answer goes through toSite, which adds the address and the
 * counts that are not stored with the site.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { isDeviceOnline } from "@/modules/wifi/records/device";
import {
  type WifiSite,
  type WifiSiteInput,
  wifiSiteChangeSchema,
  wifiSiteInputSchema,
} from "@/modules/wifi/records/site";
import { lieuRecords } from "../../workspace/lieux";
import { type StoredSite, wifiAlerts, wifiDevices, wifiSites } from "../collections";
import { openSessions } from "../live/sessions";
import { addPortal } from "../portail/portalRoutes";
import { mayManage, mayRead } from "../scopes";
import { announce, recordWifiChange, requireSite, sitePath } from "../wifiContext";

export const siteRoutes: Area = ({ get, post, patch }) => {
  get("/api/wifi/sites", mayRead, ({ own }) =>
    own(wifiSites)
      .all()
      .map((site) => toSite(own, site)),
  );

  get(sitePath, mayRead, ({ own, params }) => toSite(own, requireSite(own, params.siteId)));

  post("/api/wifi/sites", mayManage, (context) => {
    const { own, body } = context;
    const site = addSite(own, parseInput(wifiSiteInputSchema, body));
    announce(context, "wifi:siteChanged");
    recordWifiChange(context, "Site Wi-Fi ajouté", "site", site.siteId);
    return toSite(own, site);
  });

  patch(sitePath, mayManage, (context) => {
    const { own, params, body } = context;
    // Looked up before the body is parsed, so an unknown site is refused whatever was sent. The
    // place it has now is also needed to tell whether the change moves it.
    const before = requireSite(own, params.siteId);
    const change = parseInput(wifiSiteChangeSchema, body);
    // A site may stay at a place that has been archived since.
    if (change.lieuId && change.lieuId !== before.lieuId) checkLieu(own, change.lieuId);
    announce(context, "wifi:siteChanged");
    recordWifiChange(context, "Site Wi-Fi modifié", "site", before.siteId);
    return toSite(own, own(wifiSites).change(before.siteId, change));
  });
};

/**
 * Also used by the demo data, so the input must already be parsed. The place is checked first, so
 * that a refusal leaves neither a site nor a portal behind.
 */
export const addSite = (own: Own, input: WifiSiteInput) => {
  checkLieu(own, input.lieuId);
  const site = own(wifiSites).add(input);
  addPortal(own, site);
  return site;
};

/**
 * A place that is archived and one that isn’t found get the same refusal, attached to the form’s
 * lieuId field.
 */
const checkLieu = (own: Own, id: number) => {
  if (!own(lieuRecords).find({ id, archiveLe: null }))
    throw invalidField("lieuId", "Choisissez un lieu actif de votre espace.");
};

/**
 * The address is read from the place each time, so a correction made there shows on its sites at
 * once. An archived place still serves, but its record must exist. The espaceId is taken out of
 * the answer.
 */
const toSite = (own: Own, { espaceId, ...site }: StoredSite): WifiSite => {
  const { siteId } = site;
  const { adresse, ville, pays } = own(lieuRecords).require(site.lieuId);
  const devices = own(wifiDevices).where({ siteId });
  return {
    ...site,
    address: adresse,
    city: ville,
    country: pays,
    deviceCount: devices.length,
    onlineDeviceCount: devices.filter(isDeviceOnline).length,
    activeSessionCount: openSessions(own, { siteId }).length,
    openAlertCount: own(wifiAlerts).where({ siteId, status: "open" }).length,
  };
};
