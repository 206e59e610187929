import { isPlainObject } from "@/core/values/isPlainObject";
import type { CatalogueReference } from "../records/catalogue";

/** Whether a realtime event concerns a work: the catalogue's events name the one that changed. */
export const concernsWork = (work: CatalogueReference | null) => (payload: unknown) =>
  !isPlainObject(payload) || (payload.entityType === work?.entityType && payload.entityId === work?.entityId);
