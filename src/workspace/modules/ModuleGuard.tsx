import { type PropsWithChildren, useEffect, useState } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { AccessControlContext, useAccessControl } from "@/core/workspace/contextAccessControl";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useModules } from "@/core/workspace/contextModules";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { ModuleMaintenance } from "./ModuleMaintenance";
import { ModuleNotPublishedPage } from "./ModuleNotPublishedPage";
import { useModuleAccess } from "./useModuleAccess";

/** Shows the pages of a module to the members of a workspace who may use it. */
export const ModuleGuard = ({ moduleKey, children }: PropsWithChildren<{ moduleKey: ModuleKey }>) => {
  const access = useModuleAccess(moduleKey);
  const rights = useAccessControl();
  const { getModule } = useModules();

  // Whoever was let in keeps the pages, with the rights that they were drawn with, until the access is refused: what is
  // typed there must not be lost while it is checked again, can't be, or the module is in maintenance.
  const [granted, setGranted] = useState<{ moduleKey: ModuleKey; rights: typeof rights } | null>(null);
  const isRefused = access === "refused" || access === "notPublished";
  const kept = granted?.moduleKey === moduleKey && !isRefused ? granted : null;
  if (access === "granted" && kept?.rights !== rights) setGranted({ moduleKey, rights });
  else if (granted && !kept) setGranted(null);

  return (
    <>
      {access === "maintenance" && <ModuleMaintenance moduleName={getModule(moduleKey)?.nomModule ?? moduleKey} />}
      {kept ? (
        <AccessControlContext value={kept.rights}>
          <div className="contents" hidden={access === "maintenance"}>
            {children}
          </div>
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
  return access === "refused" ? <ModulesRedirect /> : null;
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

const ModulesRedirect = () => {
  const router = useWorkspaceRouter();
  useEffect(() => router.replace("/espace/modules-permissions"), [router]);
  return (
    <p role="status" className="p-6 text-center text-muted">
      Accès au module indisponible. Redirection vers l’espace…
    </p>
  );
};
