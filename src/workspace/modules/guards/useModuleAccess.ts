import { isActiveEspace } from "@/core/api/activeEspace";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useModules } from "@/core/workspace/contextModules";
import { decideModuleAccess, hasReadPermission } from "./moduleAccess";

/** Whether the pages of a module may be shown to the member, as far as it is known. */
export const useModuleAccess = (moduleKey: ModuleKey) => {
  const { status, getModule } = useModules();
  const { contexte, selectionStatus } = useEspaceActive();
  const entitlements = useEntitlements();
  const module = getModule(moduleKey);
  // The catalogue is updated before the workspace’s rights: a closed module reopens once both say so.
  const inEspace = entitlements.modules.find(({ codeModule }) => codeModule === moduleKey);

  const access = decideModuleAccess({
    statuses: [status, selectionStatus],
    isPublished: status !== "ready" || (module !== null && inEspace?.publier !== false),
    isInMaintenance: module !== null && (module.maintenance || inEspace?.maintenance === true),
    isActive: entitlements.hasModule(moduleKey),
    mayRead: hasReadPermission(moduleKey, entitlements),
  });
  const isOpen = access !== "maintenance" && access !== "notPublished";
  if (isOpen && contexte && !isActiveEspace(contexte.espace.espaceId)) {
    throw new Error("Le contexte API espace ne correspond pas à l’espace active.");
  }
  return access;
};
