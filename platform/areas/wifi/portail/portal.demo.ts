import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { wifiPortals } from "../collections";
import { wifiDemo } from "../sites/sites.demo";
import { modernTemplate } from "./modernTemplate";
import { requirePortal } from "./portalRoutes";

/** The café has chosen its template; the coworking space has yet to. */
export const wifiPortalDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  own(wifiPortals).change(requirePortal(own, wifiDemo.sites.cafe).portalId, { metadata: modernTemplate.metadata });
};
