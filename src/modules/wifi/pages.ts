import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/wifi/dashboard": unbuilt,
  "/espace/wifi": unbuilt,
  "/espace/wifi/plans": unbuilt,
  "/espace/wifi/sites/:siteId/alerts": unbuilt,
  "/espace/wifi/sites/:siteId/devices/:deviceId": unbuilt,
  "/espace/wifi/sites/:siteId/devices/new": unbuilt,
  "/espace/wifi/sites/:siteId/devices": unbuilt,
  "/espace/wifi/sites/:siteId/networks": unbuilt,
  "/espace/wifi/sites/:siteId": unbuilt,
  "/espace/wifi/sites/:siteId/portal/editor": unbuilt,
  "/espace/wifi/sites/:siteId/sales": unbuilt,
  "/espace/wifi/sites/:siteId/sessions": unbuilt,
  "/espace/wifi/sites/:siteId/station-tariffs": unbuilt,
  "/espace/wifi/sites/:siteId/stations": unbuilt,
  "/espace/wifi/sites/:siteId/voucher-batches/:batchId": unbuilt,
  "/espace/wifi/sites/:siteId/voucher-batches": unbuilt,
  "/espace/wifi/sites/:siteId/vouchers": unbuilt,
  "/espace/wifi/sites": unbuilt,
} satisfies ModulePages<"wifi">;
