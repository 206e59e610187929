import type { ModuleIntegration } from "@/core/records/moduleIntegrations";

type IntegrationState = Pick<ModuleIntegration, "configuredActive" | "active" | "modulesActive">;

const askForModules = "Activez les modules liés pour utiliser cette intégration.";
const waitForModules = "Cette intégration s’activera automatiquement lorsque les modules liés seront actifs.";

/** The state of an integration in words, what would make it work, and whether it can be switched. */
export const describeIntegration = ({ configuredActive, active, modulesActive }: IntegrationState) => {
  if (configuredActive) {
    return active
      ? { label: "Activée", hint: modulesActive ? undefined : askForModules, isUsable: true }
      : { label: "En attente des modules liés", hint: waitForModules, isUsable: true };
  }
  return modulesActive
    ? { label: "Désactivée", hint: undefined, isUsable: true }
    : { label: "Prérequis inactifs", hint: askForModules, isUsable: false };
};
