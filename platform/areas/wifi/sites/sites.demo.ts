/*
 * Fills the demo café with two sites, three routers with a history of presence, and five plans. It
 * goes through the same functions as the routes where it can, so the records get the same checks
 * and companions, such as a site’s portal. The ids in wifiDemo are written by hand: they hold only
 * while sites, routers and plans are added in the order used here.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import type { WifiPlanInput, WifiPlanLimits } from "@/modules/wifi/records/plan";
import { addPlan, saveLimits } from "../forfaits/plans";
import { recordPresence } from "../live/presence";
import { addDevice } from "../routeurs/devices";
import { addSite } from "./siteRoutes";

/** The ids of the Café’s Wi-Fi records that the other demo data builds on. */
export const wifiDemo = {
  sites: { cafe: 1, coworking: 2 },
  routers: { salle: 1, terrasse: 2, etage: 3 },
  plans: { heure: 1, journee: 2, semaine: 3, poste: 4, soiree: 5 },
};

const hour = 3600;
const day = 24 * hour;

/** A plan without limits is on no router. */
const plans: (Pick<WifiPlanInput, "name" | "code" | "price"> &
  Partial<WifiPlanInput> & { limits?: Partial<WifiPlanLimits> })[] = [
  { name: "1 heure", code: "WIFI-1H", price: 1000, limits: { validitySeconds: day, usageLimitSeconds: hour } },
  { name: "Journée", code: "WIFI-JOUR", price: 4000, limits: { validitySeconds: day, dataLimitBytes: 2e9 } },
  {
    name: "Semaine",
    code: "WIFI-SEMAINE",
    price: 18_000,
    description: "Pour les habitués : un téléphone et un ordinateur.",
    maxDevices: 2,
    activationMode: "onSale",
    limits: { validitySeconds: 7 * day, dataLimitBytes: 15e9, downloadRateBps: 10e6, maxConcurrentSessions: 2 },
  },
  { name: "Poste 30 minutes", code: "POSTE-30", price: 800, activationMode: "onSale" },
  { name: "Soirée match", code: "WIFI-SOIREE", price: 1500, active: false },
];

/**
 * The base that a plan’s own limits are laid over. "Semaine" raises the download rate to 10e6 and
 * the sessions to 2, but keeps the upload rate of 2e6 from here.
 */
const usualLimits: WifiPlanLimits = {
  validitySeconds: null,
  usageLimitSeconds: null,
  dataLimitBytes: null,
  uploadRateBps: 2e6,
  downloadRateBps: 5e6,
  maxConcurrentSessions: 1,
};

/**
 * Sites come first because the routers name them by id, and routers come before the plans because
 * limits are saved for each router.
 */
export const wifiSitesDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const { cafe, coworking } = wifiDemo.sites;
  const place = { lieuId: demo.salle, metadata: {} };
  addSite(own, { ...place, name: "Café d’Antsahavola", description: "La salle et sa terrasse.", status: "active" });
  addSite(own, { ...place, name: "Coworking de l’étage", description: null, status: "maintenance" });

  const routers = [
    { siteId: cafe, name: "Routeur de la salle" },
    {
      siteId: cafe,
      name: "Routeur de la terrasse",
      model: "wAP ac",
      architecture: "arm",
      supportsPpsk: false,
      isUnstable: true,
    },
    { siteId: coworking, name: "Routeur de l’étage", lastError: "routeros_host_unreachable" },
  ].map((router) => addDevice(own, { ...router, lifecycleStatus: "active" }));
  // Presence is recorded from the oldest event to the latest, as the last one decides the state.
  // The terrace ends online after an outage of 15 minutes; the router upstairs ends offline, 95
  // minutes ago.
  for (const { deviceId } of routers) recordPresence(own, deviceId, "online", daysAgo(34));
  recordPresence(own, wifiDemo.routers.terrasse, "offline", daysAgo(3, "19:10"));
  recordPresence(own, wifiDemo.routers.terrasse, "online", daysAgo(3, "19:25"));
  recordPresence(own, wifiDemo.routers.etage, "offline", inMinutes(-95));

  // The limits are split off because they are saved per router and not with the plan. The plan is
  // spread after the defaults, so what it states wins: "Soirée match" stays inactive.
  for (const { limits, ...plan } of plans) {
    const { planId } = addPlan(own, {
      description: null,
      maxDevices: 1,
      activationMode: "onFirstConnection",
      active: true,
      metadata: {},
      ...plan,
    });
    // Three plans have limits and there are three routers, so nine sets of limits are saved.
    if (limits) for (const { deviceId } of routers) saveLimits(own, deviceId, { planId, ...usualLimits, ...limits });
  }
};
