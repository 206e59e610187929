import { ApiHttpError } from "../records/apiErrors";

/** Nobody is signed in, says the platform. */
export const isAuthenticationError = (error: unknown): error is ApiHttpError =>
  error instanceof ApiHttpError &&
  error.status === 401 &&
  (error.code === "authenticationRequired" || error.code === "sessionExpired");
