import { ApiHttpError } from "@/core/records/apiErrors";
import { isPositiveInteger } from "@/core/records/parseId";
import { isPlainObject } from "@/core/values/isPlainObject";

/** The product that an order lacks, when its confirmation was refused for that. */
export const missingProductId = (error: unknown) => {
  if (!(error instanceof ApiHttpError) || !isPlainObject(error.details)) return null;
  const { produitId } = error.details;
  return isPositiveInteger(produitId) ? produitId : null;
};
