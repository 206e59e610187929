/*
 * Builds the access rules that the inventory routes name for reading, creating and changing.
 */
import { moduleScope } from "@platform/core/scopes";

export const mayRead = moduleScope("inventaire", "inventaire.read");
export const mayCreate = moduleScope("inventaire", "inventaire.create");
export const mayChange = moduleScope("inventaire", "inventaire.update");
