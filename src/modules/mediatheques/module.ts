/*
 * Declares the mediatheques module: its key, its logo, an address to prefetch, and its screens
 * behind dynamic imports, which load nothing until called.
 */
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "mediatheques",
  logo,
  layout: () => import("./MediathequeModuleLayout"),
  prefetch: ["/api/mediatheques/configuration/status"],
  landing: () => import("./landing"),
  dashboard: () => import("./ordinateurs/DashboardMediathequePage"),
  pages: () => import("./pages"),
});
