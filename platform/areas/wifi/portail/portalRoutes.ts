/*
 * Serves the templates and each site’s portal, and holds the helpers that create and find a
 * portal. Reading and saving both go through requirePortal to find the record and through toPortal
 * to shape the answer. A body is parsed and its design checked before anything is written, so a
 * refused save leaves the stored portal as it was.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, orRefuse } from "@platform/core/refusal";
import type { RecordId } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import { type WifiPortal, wifiPortalInputSchema } from "@/modules/wifi/records/portal";
import { readWifiPortalDesign } from "@/modules/wifi/records/portalDesign";
import { type StoredPortal, type StoredSite, wifiPortals } from "../collections";
import { mayManage, mayRead } from "../scopes";
import { requireSite, sitePath } from "../wifiContext";
import { modernTemplate } from "./modernTemplate";

/** The design is stored and given back as it comes. No visitor is served here. */
export const portalRoutes: Area = ({ get, patch }) => {
  get("/api/wifi/portal-templates", mayRead, () => [modernTemplate]);

  get(`${sitePath}/portal`, mayRead, ({ own, params }) => toPortal(requirePortal(own, params.siteId)));

  patch(`${sitePath}/portal`, mayManage, ({ own, params, body }) => {
    // Found first, so an unknown site is refused before the body is looked at.
    const { portalId } = requirePortal(own, params.siteId);
    const input = parseInput(wifiPortalInputSchema, body);
    // No design at all is accepted, as a new portal has empty metadata. Any other value, null
    // included, must be readable as a design.
    if (input.metadata.portalDesign !== undefined && !readWifiPortalDesign(input.metadata))
      throw invalidField("metadata", "Le design du portail est incomplet.");
    return toPortal(own(wifiPortals).change(portalId, input));
  });
};

/** Each site has one portal, which has no design at first. */
export const addPortal = (own: Own, { siteId, name }: StoredSite) =>
  own(wifiPortals).add({
    siteId,
    name,
    slug: `site-${siteId}`,
    logoUrl: null,
    backgroundUrl: null,
    primaryColor: "#0f766e",
    secondaryColor: "#0d1b2b",
    welcomeTitle: "Bienvenue",
    welcomeText: null,
    termsText: null,
    supportPhone: null,
    supportEmail: null,
    defaultLanguage: "fr",
    redirectUrl: null,
    authenticationModes: ["voucher"],
    templateKey: modernTemplate.templateKey,
    blocks: [],
    active: true,
    metadata: {},
  });

/**
 * Refuses in two cases: the site isn’t found in this workspace, or it has no portal.
 */
export const requirePortal = (own: Own, siteId: RecordId) =>
  orRefuse(own(wifiPortals).find({ siteId: requireSite(own, siteId).siteId }), "Ce site n’a pas de portail.");

/**
 * Leaves out the two ids that only the stored record carries.
 */
const toPortal = ({ espaceId, siteId, ...portal }: StoredPortal): WifiPortal => portal;
