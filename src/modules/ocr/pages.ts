import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/ocr": () => import("./analyse/OcrPage"),
} satisfies ModulePages<"ocr">;
