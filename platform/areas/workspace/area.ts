import type { PlatformArea } from "@platform/core/area";
import { espaceAudit } from "./espaceAudit";
import { espaceAuditDemo } from "./espaceAudit.demo";
import { espaceBilling } from "./espaceBilling";
import { espaceCreation } from "./espaceCreation";
import { espaceProfile } from "./espaceProfile";
import { espaceRoom } from "./espaceRoom";
import { espaces } from "./espaces";
import { espacesDemo } from "./espaces.demo";
import { espaceVerification } from "./espaceVerification";
import { espaceVerificationDemo } from "./espaceVerification.demo";
import { lieux } from "./lieux";
import { invitations } from "./members/invitations";
import { membres } from "./members/membres";
import { propriete } from "./members/propriete";
import { espaceModuleRoutes } from "./modules/espaceModuleRoutes";
import { mcp } from "./modules/mcp";
import { mcpDemo } from "./modules/mcp.demo";
import { modules } from "./modules/modules";
import { modulesDemo } from "./modules/modules.demo";
import { publicEspaces } from "./publicEspaces";

/** Workspaces, their members and their modules. */
export const workspace: PlatformArea = {
  routes: [
    espaces,
    espaceCreation,
    espaceProfile,
    lieux,
    membres,
    propriete,
    invitations,
    espaceVerification,
    espaceModuleRoutes,
    espaceBilling,
    espaceAudit,
    modules,
    espaceRoom,
    mcp,
    publicEspaces,
  ],
  demoData: [modulesDemo, espacesDemo, espaceVerificationDemo, espaceAuditDemo, mcpDemo],
};
