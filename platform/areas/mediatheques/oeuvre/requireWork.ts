import { orRefuse } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import { works } from "../catalogue/works";

/** The work that a path names by its type and its id. */
export const requireWork = (store: Store, { entityType, entityId }: Record<string, string>) => {
  const work = store(works).get(entityId);
  return orRefuse(work?.entityType === entityType ? work : null, "Cette œuvre n’est pas dans le catalogue.");
};
