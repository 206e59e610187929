import { isModuleActive, modules } from "@platform/core/modules";
import type { Own } from "@platform/core/own";
import { collection, type Store } from "@platform/core/store";
import type { EspaceModuleAccess } from "@/core/records/espace";
import type { ModuleIntegration, ModuleIntegrationCode } from "@/core/records/moduleIntegrations";
import { integrations } from "./integrations";

/** An integration works as soon as its modules do, until a workspace switches it off. */
type IntegrationChoice = {
  choiceId: number;
  espaceId: number;
  codeIntegration: ModuleIntegrationCode;
  active: boolean;
};
export const integrationChoices = collection<IntegrationChoice>()("integrationChoices", "choiceId");

/** Each module of the platform, and whether the workspace uses it. */
export const listModuleAccess = (store: Store, own: Own) =>
  store(modules)
    .all()
    .map(({ codeModule, nomModule, pathModule, publier, maintenance }): EspaceModuleAccess => {
      const active = isModuleActive(own, codeModule);
      return {
        espaceId: own.espaceId,
        codeModule,
        nomModule,
        pathModule,
        publier,
        maintenance,
        active,
        selectionActive: active,
        freeSelection: true,
        activationAllowed: true,
      };
    });

export const listIntegrations = (own: Own) =>
  integrations.map((integration): ModuleIntegration => {
    const { codeIntegration, sourceModule, targetModule } = integration;
    const sourceActive = sourceModule === null || isModuleActive(own, sourceModule);
    const targetActive = targetModule === null || isModuleActive(own, targetModule);
    const modulesActive = sourceActive && targetActive;
    const configuredActive = own(integrationChoices).find({ codeIntegration })?.active ?? true;
    return {
      ...integration,
      sourceActive,
      targetActive,
      modulesActive,
      configuredActive,
      active: configuredActive && modulesActive,
    };
  });

/** Whether a module hands its work on to another one, for the areas that do so. */
export const isIntegrationActive = (own: Own, code: ModuleIntegrationCode) =>
  listIntegrations(own).some(({ codeIntegration, active }) => codeIntegration === code && active);
