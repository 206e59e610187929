/*
 * Declares the Wi-Fi module with dynamic imports, so that its layout, landing page, dashboard and
 * pages load only when asked for.
 */
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "wifi",
  logo,
  layout: () => import("./frame/WifiModuleLayout"),
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/WifiDashboardPage"),
  pages: () => import("./pages"),
});
