import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "ocr",
  logo,
  menu: {
    titre: "OCR",
    tabs: [{ href: "/espace/ocr", label: "Analyse" }],
  },
  landing: () => import("./landing"),
  pages: () => import("./pages"),
});
