import { type PropsWithChildren, useEffect, useState } from "react";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { AccessControlContext, useAccessControl } from "@/core/workspace/contextAccessControl";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useModules } from "@/core/workspace/contextModules";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { HideableContent } from "@/ui/modal/HideableContent";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { ModuleMaintenance } from "./ModuleMaintenance";
import { ModuleNotPublishedPage } from "./ModuleNotPublishedPage";
import { RefusedPage } from "./RefusedPage";
import { useModuleAccess } from "./useModuleAccess";

/** Shows the pages of a module to the members of a workspace who may use it. */
export const ModuleGuard = ({ moduleKey, children }: PropsWithChildren<{ moduleKey: ModuleKey }>) => {
  const access = useModuleAccess(moduleKey);
  const rights = useAccessControl();
  const { getModule } = useModules();

  // Once granted, the pages stay mounted with their last rights until access is refused: what is typed there must
  // survive a new check, a failed check and a maintenance.
  const [granted, setGranted] = useState<{ moduleKey: ModuleKey; rights: typeof rights } | null>(null);
  const isRefused = access === "refused" || access === "inactive" || access === "notPublished";
  const kept = granted?.moduleKey === moduleKey && !isRefused ? granted : null;
  if (access === "granted" && kept?.rights !== rights) setGranted({ moduleKey, rights });
  else if (granted && !kept) setGranted(null);

  return (
    <>
      {access === "maintenance" && <ModuleMaintenance moduleName={getModule(moduleKey)?.nomModule ?? moduleKey} />}
      {kept ? (
        <AccessControlContext value={kept.rights}>
          <HideableContent hidden={access === "maintenance"}>{children}</HideableContent>
        </AccessControlContext>
      ) : (
        <AccessNotice access={access} />
      )}
    </>
  );
};

const AccessNotice = ({ access }: { access: ReturnType<typeof useModuleAccess> }) => {
  if (access === "notPublished") return <ModuleNotPublishedPage />;
  if (access === "networkError") return <AccessCheckError />;
  if (access === "loading") return <AppBootstrapLoader label="Vérification des accès au module" />;
  if (access === "inactive") return <ModulesRedirect />;
  return access === "refused" ? <RefusedPage /> : null;
};

const AccessCheckError = () => {
  const { selectionStatus, retry } = useEspaceActive();
  const { refreshModules } = useModules();
  return (
    <ErrorPage
      title="Vérification des accès impossible"
      error={new Error("Les droits du module ne peuvent pas être vérifiés.")}
      onRetry={selectionStatus === "networkError" ? retry : refreshModules}
    />
  );
};

/** Where the module can be switched on. */
const ModulesRedirect = () => {
  const router = useWorkspaceRouter();
  const search = useWorkspaceSearchParams().toString();
  const refusedPath = encodeURIComponent(useWorkspacePathname() + (search && `?${search}`));
  useEffect(() => router.replace(`/espace/modules-permissions?redirect=${refusedPath}`), [router, refusedPath]);
  return (
    <p role="status" className="p-6 text-center text-muted">
      Accès au module indisponible. Redirection vers l’espace…
    </p>
  );
};
