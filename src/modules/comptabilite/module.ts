import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "comptabilite",
  logo,
  layout: () => import("./frame/AccountingLayout"),
  prefetch: ["/api/comptabilite/settings"],
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/DashboardComptabilitePage"),
  pages: () => import("./pages"),
});
