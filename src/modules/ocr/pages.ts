import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/ocr": unbuilt,
} satisfies ModulePages<"ocr">;
