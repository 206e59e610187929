import { todayOf } from "@platform/core/calendar/todayOf";
import { type EspaceCaller, moduleScope, type Scope } from "@platform/core/scopes";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { bookDepreciation } from "../assets/figures/bookDepreciation";
import { initializeBooks, isInitialized } from "./books/initialization";
import { ensurePeriod, findPeriod } from "./books/periods";
import { activateDueVersion, dueVersion } from "./parametres/configuration";

/**
 * The first request initialises the books, and opens a year that has begun since, whichever it is: a page’s prefetch can
 * overtake the module’s own call.
 */
const accountingScope =
  (permission: EspacePermissionKey): Scope<EspaceCaller> =>
  (request, services) => {
    const caller = moduleScope("comptabilite", permission)(request, services);
    if (!isInitialized(caller.own)) services.store.transaction(() => initializeBooks(caller.own));
    const today = todayOf(caller.own);
    if (!findPeriod(caller.own, today)) services.store.transaction(() => ensurePeriod(caller.own, today));
    if (dueVersion(caller.own)) services.store.transaction(() => activateDueVersion(caller.own));
    bookDepreciation(services.store, caller.own);
    return caller;
  };

export const mayRead = accountingScope("comptabilite.read");
export const mayCreate = accountingScope("comptabilite.create");
export const mayChange = accountingScope("comptabilite.update");
export const mayConfigure = accountingScope("comptabilite.settings.manage");
