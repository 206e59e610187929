/*
 * Answers which modules are published and whether a given one can be used now, both from the same
 * stored records. The availability routes are declared one by one from the known keys, so no other
 * code reaches their handler.
 */
import type { Area } from "@platform/core/area";
import { modules as moduleRecords, refuseMaintenance } from "@platform/core/modules";
import { Refusal } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import { moduleKeys } from "@/core/records/moduleKeys";
import type { PublicModuleRecord } from "@/core/records/publicModules";

/** What the platform offers, to everybody. */
export const modules: Area = ({ get }) => {
  get("/modules", publicScope, ({ store }) =>
    store(moduleRecords)
      .where({ publier: true })
      .map(({ moduleId: _, ...module }): PublicModuleRecord => module),
  );

  for (const codeModule of moduleKeys)
    get(`/${codeModule}/availability`, publicScope, ({ store }) => {
      // A module without a record and an unpublished one get the same 404, before maintenance is
      // considered.
      if (!store(moduleRecords).find({ codeModule, publier: true }))
        throw new Refusal(404, "routeNotFound", "Ce module n’est pas proposé.");
      refuseMaintenance(store, codeModule);
      return { available: true };
    });
};
