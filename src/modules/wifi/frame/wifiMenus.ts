/*
 * Builds the tab and configuration menus of the Wi-Fi module, as a constant for all sites together
 * and as a function for one site. The function spreads the constant, so that `moduleKey` and
 * `titre` stay common, but replaces both lists whole: `plans` has to be named again to stay in the
 * menu.
 */
import type { ModuleShellConfig } from "@/workspace/modules/ModuleShell";

const plans = { href: "/espace/wifi/plans", label: "Mes tarifs" };

/** For all sites together. */
export const wifiModuleConfig: ModuleShellConfig = {
  moduleKey: "wifi",
  titre: "Wi-Fi",
  tabs: [
    { href: "/espace/wifi", label: "Accueil" },
    { href: "/espace/wifi/sites", label: "Sites" },
  ],
  configuration: [plans],
};

/**
 * Site 12 has its home tab at `/espace/wifi?siteId=12` and the others under
 * `/espace/wifi/sites/12/`. `wifiSiteOf` reads the id from both forms, so a new tab should keep to
 * one of them.
 */
export const wifiSiteModuleConfig = (siteId: number): ModuleShellConfig => {
  const site = `/espace/wifi/sites/${siteId}`;
  return {
    ...wifiModuleConfig,
    tabs: [
      { href: `/espace/wifi?siteId=${siteId}`, label: "Accueil" },
      { href: `${site}/stations`, label: "Postes Windows" },
      { href: `${site}/voucher-batches`, label: "Lots de tickets" },
      { href: `${site}/vouchers`, label: "Tickets", alwaysVisible: true },
      { href: `${site}/sessions`, label: "Sessions" },
      { href: `${site}/sales`, label: "Ventes", alwaysVisible: true },
      { href: `${site}/alerts`, label: "Alertes" },
    ],
    configuration: [
      plans,
      { href: `${site}/devices`, label: "Routeurs" },
      { href: `${site}/networks`, label: "Réseaux" },
      { href: `${site}/portal/editor`, label: "Portail hotspot" },
    ],
  };
};
