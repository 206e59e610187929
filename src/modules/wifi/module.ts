import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "wifi",
  logo,
  layout: () => import("./WifiModuleLayout"),
  landing: () => import("./landing"),
  pages: () => import("./pages"),
});
