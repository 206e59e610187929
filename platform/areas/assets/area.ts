import type { PlatformArea } from "@platform/core/area";
import { assetRoutes } from "./registre/assetRoutes";
import { assetsDemo } from "./registre/assets.demo";

/** What a business owns, and what happens to it. */
export const fixedAssets: PlatformArea = {
  routes: [assetRoutes],
  demoData: [assetsDemo],
};
