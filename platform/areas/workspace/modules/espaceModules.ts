import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { permissionDecisions } from "@platform/core/auth/rolePermissions";
import { flag } from "@platform/core/http/inputs";
import { isModuleActive, moduleActivations, modules } from "@platform/core/modules";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScope, espaceScopeWith } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import * as v from "valibot";
import type { EspaceModuleAccess } from "@/core/records/espace";
import { parseInput } from "@/core/records/inputs";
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

const activationInput = v.object({ active: flag });

/** The modules that a workspace uses, how they work together, and what its members may do in them. */
export const espaceModules: Area = ({ get, patch }) => {
  const mayRead = espaceScopeWith("espace.modules.read");
  const mayManage = espaceScopeWith("espace.modules.manage");

  get("/espaces/permissions", espaceScope, ({ membre }) => permissionDecisions(membre.role));
  get("/espaces/modules", mayRead, ({ store, own }) => listModuleAccess(store, own));

  patch("/espaces/modules/:code", mayManage, (context) => {
    const { store, own, realtime, params, body } = context;
    const { espaceId } = own;
    const { code: codeModule = "" } = params;
    const { active } = parseInput(activationInput, body);
    if (!isModuleKey(codeModule) || !store(modules).find({ codeModule, publier: true }))
      throw new Refusal(404, "invalidReference", "Ce module n’est pas proposé.");

    const activation = own(moduleActivations).find({ codeModule });
    if (activation) own(moduleActivations).change(activation.activationId, { active });
    else own(moduleActivations).add({ codeModule, active });
    recordAudit(context, {
      action: active ? "Module activé" : "Module désactivé",
      entityType: "module",
      entityId: codeModule,
      codeModule,
    });
    realtime.toEspace(espaceId, "module:activationChanged", { espaceId });
    return listModuleAccess(store, own);
  });

  // Every member's pages follow them: a cashier prepares a quote from a CRM opportunity only if both work together.
  get("/espaces/integrations", espaceScope, ({ own }) => listIntegrations(own));

  patch("/espaces/integrations/:code", mayManage, (context) => {
    const { own, params, body } = context;
    const { active } = parseInput(activationInput, body);
    const codeIntegration = orRefuse(
      moduleIntegrationCodes.find((code) => code === params.code),
      "Cette intégration n’existe pas.",
    );
    const integration = listIntegrations(own).find((known) => known.codeIntegration === codeIntegration);
    if (active && !integration?.modulesActive)
      throw new Refusal(409, "integrationModulesInactive", "Activez d’abord les modules liés à cette intégration.");

    const choice = own(integrationChoices).find({ codeIntegration });
    if (choice) own(integrationChoices).change(choice.choiceId, { active });
    else own(integrationChoices).add({ codeIntegration, active });
    recordAudit(context, {
      action: active ? "Intégration activée" : "Intégration désactivée",
      entityType: "integration",
      entityId: codeIntegration,
    });
    return listIntegrations(own);
  });
};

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

const listIntegrations = (own: Own) =>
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
