/*
 * Builds the access scopes of the asset routes: a permission check followed by the booking of
 * depreciation, so even a request that only reads may write to the store.
 */
import { type EspaceCaller, moduleScope, type Scope } from "@platform/core/scopes";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { bookDepreciation } from "./figures/bookDepreciation";

/** The months that have ended are booked before anything is read. */
const assetsScope =
  (permission: EspacePermissionKey): Scope<EspaceCaller> =>
  (request, services) => {
    // The check comes first because the booking needs the caller's own.
    const caller = moduleScope("assets", permission)(request, services);
    bookDepreciation(services.store, caller.own);
    return caller;
  };

export const mayRead = assetsScope("assets.read");
export const mayCreate = assetsScope("assets.create");
export const mayChange = assetsScope("assets.update");
