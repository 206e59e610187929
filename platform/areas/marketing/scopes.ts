/*
 * Names the permissions marketing routes ask for to read, create or change.
 */
import { moduleScope } from "@platform/core/scopes";

export const mayRead = moduleScope("marketing", "marketing.read");
export const mayCreate = moduleScope("marketing", "marketing.create");
export const mayChange = moduleScope("marketing", "marketing.update");
