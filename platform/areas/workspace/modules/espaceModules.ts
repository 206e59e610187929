import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { flag } from "@platform/core/form";
import { isModuleActive, moduleActivations, modules } from "@platform/core/modules";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { permissionDecisions } from "@platform/core/rolePermissions";
import { espaceScope, espaceScopeWith } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import type { EspaceModuleAccess } from "@/core/records/espace";
import {
  type ModuleIntegration,
  type ModuleIntegrationCode,
  moduleIntegrationCodes,
} from "@/core/records/moduleIntegrations";
import { isModuleKey } from "@/core/records/moduleKeys";
import { integrations } from "./integrations";

/** An integration works as soon as its modules do, until a workspace switches it off. */
type IntegrationChoice = {
  choiceId: number;
  espaceId: number;
  codeIntegration: ModuleIntegrationCode;
  active: boolean;
};
const integrationChoices = collection<IntegrationChoice>()("integrationChoices", "choiceId");

/** The modules that a workspace uses, how they work together, and what its members may do in them. */
export const espaceModules: Area = ({ get, patch }) => {
  const mayRead = espaceScopeWith("espace.modules.read");
  const mayManage = espaceScopeWith("espace.modules.manage");

  get("/espaces/permissions", espaceScope, ({ membre }) => permissionDecisions(membre.role));
  get("/espaces/modules", mayRead, ({ store, espace }) => listModuleAccess(store, espace.espaceId));

  patch("/espaces/modules/:code", mayManage, (context) => {
    const { store, realtime, espace, params, body } = context;
    const { espaceId } = espace;
    const { code: codeModule = "" } = params;
    const active = flag(body, "active");
    if (!isModuleKey(codeModule) || !store(modules).find({ codeModule, publier: true }))
      throw new Refusal(404, "invalidReference", "Ce module n’est pas proposé.");

    const activation = store(moduleActivations).find({ espaceId, codeModule });
    if (activation) store(moduleActivations).change(activation.activationId, { active });
    else store(moduleActivations).add({ espaceId, codeModule, active });
    recordAudit(context, {
      action: active ? "Module activé" : "Module désactivé",
      entityType: "module",
      entityId: codeModule,
      codeModule,
    });
    realtime.toEspace(espaceId, "module:activationChanged", { espaceId });
    return listModuleAccess(store, espaceId);
  });

  get("/espaces/integrations", mayRead, ({ store, espace }) => listIntegrations(store, espace.espaceId));

  patch("/espaces/integrations/:code", mayManage, (context) => {
    const { store, espace, params, body } = context;
    const { espaceId } = espace;
    const active = flag(body, "active");
    const codeIntegration = orRefuse(
      moduleIntegrationCodes.find((code) => code === params.code),
      "Cette intégration n’existe pas.",
    );
    const integration = listIntegrations(store, espaceId).find((known) => known.codeIntegration === codeIntegration);
    if (active && !integration?.modulesActive)
      throw new Refusal(409, "integrationModulesInactive", "Activez d’abord les modules liés à cette intégration.");

    const choice = store(integrationChoices).find({ espaceId, codeIntegration });
    if (choice) store(integrationChoices).change(choice.choiceId, { active });
    else store(integrationChoices).add({ espaceId, codeIntegration, active });
    recordAudit(context, {
      action: active ? "Intégration activée" : "Intégration désactivée",
      entityType: "integration",
      entityId: codeIntegration,
    });
    return listIntegrations(store, espaceId);
  });
};

/** Each module of the platform, and whether the workspace uses it. */
export const listModuleAccess = (store: Store, espaceId: number) =>
  store(modules)
    .all()
    .map(({ codeModule, nomModule, pathModule, publier, maintenance }): EspaceModuleAccess => {
      const active = isModuleActive(store, espaceId, codeModule);
      return {
        espaceId,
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

const listIntegrations = (store: Store, espaceId: number) =>
  integrations.map((integration): ModuleIntegration => {
    const { codeIntegration, sourceModule, targetModule } = integration;
    const sourceActive = sourceModule === null || isModuleActive(store, espaceId, sourceModule);
    const targetActive = targetModule === null || isModuleActive(store, espaceId, targetModule);
    const modulesActive = sourceActive && targetActive;
    const configuredActive = store(integrationChoices).find({ espaceId, codeIntegration })?.active ?? true;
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
export const isIntegrationActive = (store: Store, espaceId: number, code: ModuleIntegrationCode) =>
  listIntegrations(store, espaceId).some(({ codeIntegration, active }) => codeIntegration === code && active);
