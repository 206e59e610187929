/*
 * Answers anybody who asks which modules are published, and whether a given one is available now.
 */
import { moduleKeys } from "@/core/records/moduleKeys";
import type { PublicModuleRecord } from "@/core/records/publicModules";
import type { Area } from "../core/area";
import { modules as moduleRecords, refuseMaintenance } from "../core/modules";
import { Refusal } from "../core/refusal";
import { publicScope } from "../core/scopes";

/** What the platform offers, to everybody. */
export const modules: Area = ({ get }) => {
  get("/modules", publicScope, ({ store }) =>
    store(moduleRecords)
      .where({ publier: true })
      .map(({ moduleId: _, ...module }): PublicModuleRecord => module),
  );

  // Each known key gets its own fixed route, so an unknown module has none. An unpublished module
  // is refused with 404 before its maintenance is looked at.
  for (const codeModule of moduleKeys)
    get(`/${codeModule}/availability`, publicScope, ({ store }) => {
      if (!store(moduleRecords).find({ codeModule, publier: true }))
        throw new Refusal(404, "routeNotFound", "Ce module n’est pas proposé.");
      refuseMaintenance(store, codeModule);
      return { available: true };
    });
};
