import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/marketing/audiences": unbuilt,
  "/espace/marketing/automatisations": unbuilt,
  "/espace/marketing/campagnes": unbuilt,
  "/espace/marketing/contacts": unbuilt,
  "/espace/marketing/dashboard": unbuilt,
  "/espace/marketing/logs": unbuilt,
  "/espace/marketing": unbuilt,
  "/espace/marketing/templates/:templateId/edit": unbuilt,
  "/espace/marketing/templates/new": unbuilt,
  "/espace/marketing/templates": unbuilt,
} satisfies ModulePages<"marketing">;
