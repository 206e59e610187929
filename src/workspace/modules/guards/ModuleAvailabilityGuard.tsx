/*
 * Decides from the platform's catalogue alone whether pages may show; neither the workspace nor
 * the member's role is asked. The children are mounted only once the module is found and out of
 * maintenance, and a maintenance unmounts them.
 */
import type { PropsWithChildren } from "react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { ModuleMaintenance } from "./ModuleMaintenance";
import { ModuleNotPublishedPage } from "./ModuleNotPublishedPage";

/** Shows pages of a module that belong to no workspace, as long as the platform offers the module. */
export const ModuleAvailabilityGuard = ({ moduleKey, children }: PropsWithChildren<{ moduleKey: ModuleKey }>) => {
  const { status, getModule, refreshModules } = useModules();
  const module = getModule(moduleKey);

  // The status is read before the module: while the catalogue is loading or has failed, a missing
  // module proves nothing and must not end in a 404.
  if (status === "loading") return <AppBootstrapLoader label="Vérification de la disponibilité" />;
  if (status === "networkError") {
    return (
      <ErrorPage
        title="Vérification de la disponibilité impossible"
        error={new Error("La disponibilité de l’application ne peut pas être vérifiée.")}
        onRetry={refreshModules}
      />
    );
  }
  if (!module) return <ModuleNotPublishedPage />;
  return module.maintenance ? <ModuleMaintenance moduleName={module.nomModule} /> : children;
};
