import { moduleScope } from "@platform/core/scopes";

/** The library's staff: every member whose role knows the catalogue. */
export const staffScope = moduleScope("mediatheques", "mediatheques.catalogue.read");
