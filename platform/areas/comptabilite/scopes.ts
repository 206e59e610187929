import { type EspaceCaller, moduleScope, type Scope } from "@platform/core/scopes";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { initializeBooks, isInitialized } from "./books/initialization";
import { activateDueVersion, dueVersion } from "./parametres/configuration";

/** The first request initialises the books, whichever it is: a page’s prefetch can overtake the module’s own call. */
const accountingScope =
  (permission: EspacePermissionKey): Scope<EspaceCaller> =>
  (request, services) => {
    const caller = moduleScope("comptabilite", permission)(request, services);
    if (!isInitialized(caller.own)) services.store.transaction(() => initializeBooks(caller.own));
    if (dueVersion(caller.own)) services.store.transaction(() => activateDueVersion(caller.own));
    return caller;
  };

export const mayRead = accountingScope("comptabilite.read");
export const mayCreate = accountingScope("comptabilite.create");
export const mayChange = accountingScope("comptabilite.update");
export const mayConfigure = accountingScope("comptabilite.settings.manage");
