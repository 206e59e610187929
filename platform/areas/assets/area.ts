import type { PlatformArea } from "@platform/core/area";
import { categoryRoutes } from "./configuration/categoryRoutes";
import { customFieldRoutes } from "./configuration/customFieldRoutes";
import { customFieldsDemo } from "./configuration/customFields.demo";
import { typeRoutes } from "./configuration/typeRoutes";
import { dashboardRoutes } from "./dashboard/dashboard";
import { detailRoutes } from "./fiche/detailRoutes";
import { fileRoutes } from "./history/fileRoutes";
import { historyDemo } from "./history/history.demo";
import { historyRoutes } from "./history/historyRoutes";
import { assetExport } from "./import/assetExport";
import { assetImport } from "./import/assetImport";
import { assetRoutes } from "./registre/assetRoutes";
import { assetsDemo } from "./registre/assets.demo";

/** What a business owns, and what happens to it. */
export const fixedAssets: PlatformArea = {
  routes: [
    assetRoutes,
    detailRoutes,
    historyRoutes,
    fileRoutes,
    typeRoutes,
    categoryRoutes,
    customFieldRoutes,
    dashboardRoutes,
    assetImport,
    assetExport,
  ],
  demoData: [assetsDemo, historyDemo, customFieldsDemo],
};
