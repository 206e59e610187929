/*
 * Holds the guards that CRM routes take as their second argument, each built from the module code
 * and one or more scope names.
 */
import { moduleScope } from "@platform/core/scopes";

export const mayRead = moduleScope("crm", "crm.read");
export const mayCreate = moduleScope("crm", "crm.create");
export const mayChange = moduleScope("crm", "crm.update");
export const mayConfigure = moduleScope("crm", "crm.settings.manage");
export const mayOpenDeals = moduleScope("crm", "crm.create", "crm.update", "crm.pipeline.manage");
export const mayChangeDeals = moduleScope("crm", "crm.update", "crm.pipeline.manage");
