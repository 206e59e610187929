/*
 * Serves the modules and integrations of a workspace and lets those who may manage them switch
 * each on or off. Both switches check the code first, then update the workspace's record or create
 * it, write an audit entry and return the whole fresh list, so that the page can replace its own.
 * A module without a record takes its state from isModuleActive, an integration without one counts
 * as switched on.
 */
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { permissionDecisions } from "@platform/core/auth/rolePermissions";
import { flag } from "@platform/core/http/inputs";
import { moduleActivations, modules } from "@platform/core/modules";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScope, espaceScopeWith } from "@platform/core/scopes";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { moduleIntegrationCodes } from "@/core/records/moduleIntegrations";
import { isModuleKey } from "@/core/records/moduleKeys";
import { bookEarlierOperations } from "../../comptabilite/books/bookEarlierOperations";
import { integrationChoices, listIntegrations, listModuleAccess } from "./espaceModules";

const activationInput = v.object({ active: flag });

/** The modules that a workspace uses, how they work together, and what its members may do in them. */
export const espaceModuleRoutes: Area = ({ get, patch }) => {
  const mayRead = espaceScopeWith("espace.modules.read");
  const mayManage = espaceScopeWith("espace.modules.manage");

  // Asks for no particular permission and answers from the caller's role alone.
  get("/espaces/permissions", espaceScope, ({ membre }) => permissionDecisions(membre.role));
  get("/espaces/modules", mayRead, ({ store, own }) => listModuleAccess(store, own));

  patch("/espaces/modules/:code", mayManage, (context) => {
    const { store, own, realtime, params, body } = context;
    const { espaceId } = own;
    const { code: codeModule = "" } = params;
    const { active } = parseInput(activationInput, body);
    // An unpublished module is refused in both directions, so it cannot be switched off here
    // either.
    if (!isModuleKey(codeModule) || !store(modules).find({ codeModule, publier: true }))
      throw new Refusal(404, "invalidReference", "Ce module n’est pas proposé.");

    // One record per module and workspace: adding without looking first would leave two, and later
    // reads would find only one of them.
    const activation = own(moduleActivations).find({ codeModule });
    if (activation) own(moduleActivations).change(activation.activationId, { active });
    else own(moduleActivations).add({ codeModule, active });
    // Runs on every request that asks for active, even if the accounting module was already on, so
    // the call must bear being repeated.
    if (codeModule === "comptabilite" && active) bookEarlierOperations(store, own);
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
    // Finding the code in the known list, rather than using the parameter, gives a value of the
    // narrow type and refuses anything else.
    const codeIntegration = orRefuse(
      moduleIntegrationCodes.find((code) => code === params.code),
      "Cette intégration n’existe pas.",
    );
    const integration = listIntegrations(own).find((known) => known.codeIntegration === codeIntegration);
    // Only switching on depends on the modules. Switching off stays possible while one of them is
    // inactive, and the choice is kept for when it returns.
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
