import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "tasmio",
  logo,
  layout: () => import("./TasmioLayout"),
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/TasmioDashboardPage"),
  pages: () => import("./pages"),
});
