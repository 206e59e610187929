import { ApiHttpError } from "../records/apiErrors";

/** A 401 that means that there is no valid session. */
export const isAuthenticationError = (error: unknown): error is ApiHttpError =>
  error instanceof ApiHttpError &&
  error.status === 401 &&
  (error.code === "authenticationRequired" || error.code === "sessionExpired");
