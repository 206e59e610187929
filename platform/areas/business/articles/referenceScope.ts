import { Refusal } from "@platform/core/refusal";
import { type EspaceCaller, moduleScope, type Scope } from "@platform/core/scopes";
import * as v from "valibot";
import { businessReferenceConsumerModules } from "@/core/records/consumerModules";

/** The start of every route of the partners, articles and taxes. */
export const references = "/business-references/:module";

const paramsSchema = v.object({ module: v.picklist(businessReferenceConsumerModules) });

/** A member who may do this in the module that the path names. */
export const referenceScope =
  (action: "read" | "create" | "update"): Scope<EspaceCaller> =>
  (request, services) => {
    if (!v.is(paramsSchema, request.params))
      throw new Refusal(404, "routeNotFound", "Ce module n’utilise pas les références partagées.");
    const { module } = request.params;
    return moduleScope(module, `${module}.${action}`)(request, services);
  };
