import * as v from "valibot";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { WifiMetadata } from "./metadata";

export const portalPages = ["home", "login", "plans", "payment", "status"] as const;
export type PortalPage = (typeof portalPages)[number];

export const portalPageLabels: Record<PortalPage, string> = {
  home: "Accueil",
  login: "Connexion",
  plans: "Tarifs",
  payment: "Paiement",
  status: "Statut",
};

export const isPortalPage = (value: unknown): value is PortalPage => portalPages.some((page) => page === value);

export const byPortalPage = <Value>(valueFor: (page: PortalPage) => Value): Record<PortalPage, Value> => ({
  home: valueFor("home"),
  login: valueFor("login"),
  plans: valueFor("plans"),
  payment: valueFor("payment"),
  status: valueFor("status"),
});

/** Marks where the server puts the site’s `branding`, or the page’s working `content`. */
export const slotAttribute = "data-brevantil-slot";
export const slotType = "brevantil-slot";

/** Marks a link to another page of the portal. */
export const routeAttribute = "data-brevantil-route";
export const routeLinkType = "brevantil-route-link";

/** Names the format of `projectData`. */
export const portalEngine = "grapesjs";

const designSchema = v.object({
  engine: v.literal(portalEngine),
  version: v.literal(1),
  projectData: v.custom<Record<string, unknown>>(isPlainObject),
  pages: v.object(byPortalPage(() => v.object({ html: v.string(), css: v.string() }))),
});
export type WifiPortalDesign = v.InferOutput<typeof designSchema>;

/** The design of a portal or of a template; null for anything that isn’t a whole design of this format. */
export const readWifiPortalDesign = (metadata: WifiMetadata): WifiPortalDesign | null => {
  const result = v.safeParse(designSchema, metadata.portalDesign);
  return result.success ? result.output : null;
};
