import { ApiHttpError, ApiProtocolError } from "../records/apiErrors";

/** The status with which the platform refused or failed, if that is what happened. */
export const httpErrorStatus = (error: unknown) => {
  const status = error instanceof ApiHttpError || error instanceof ApiProtocolError ? error.status : 0;
  return status >= 400 && status <= 599 ? status : null;
};
