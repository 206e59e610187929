import type { JsonValue } from "./checks";

export const apiErrorCodes = [
  "invalidPayload",
  "invalidHeader",
  "authenticationRequired",
  "sessionExpired",
  "sessionUnavailable",
  "invalidCredentials",
  "accountSuspended",
  "twoFactorRequired",
  "twoFactorChallengeInvalid",
  "emailAlreadyRegistered",
  "registrationDraftNotFound",
  "registrationDraftExpired",
  "emailNotVerified",
  "profileIncomplete",
  "forbidden",
  "systemRoleRequired",
  "espaceContextRequired",
  "espaceAccessDenied",
  "espaceNotFound",
  "espaceNameCannotGenerateSubdomain",
  "espaceSubdomainRequired",
  "espaceSubdomainMismatch",
  "espaceCurrencyInUse",
  "permissionDenied",
  "passwordChangeRequired",
  "moduleAccessDenied",
  "moduleDependencyUnavailable",
  "moduleHasActiveDependents",
  "moduleMaintenance",
  "memberNotFound",
  "lastActiveOwnerRequired",
  "invitationNotFound",
  "invitationExpired",
  "invitationTerminal",
  "invitationEmailMismatch",
  "notificationNotFound",
  "paymentRequired",
  "paymentIdempotencyConflict",
  "modulePaymentRequired",
  "integrationModulesInactive",
  "insufficientCredit",
  "conflict",
  "invalidReference",
  "invalidState",
  "concurrentUpdate",
  "rateLimitExceeded",
  "routeNotFound",
  "internalError",
  "seatLimitReached",
] as const;
export type ApiErrorCode = (typeof apiErrorCodes)[number];

/** What an answer of the platform says when it refuses: the only shape in which a failure may arrive. */
export type ApiErrorBody = {
  code: ApiErrorCode;
  message: string;
  details: JsonValue;
  fieldErrors: Record<string, string[]>;
  requestId: string;
};

export class ApiNetworkError extends Error {
  override readonly name = "ApiNetworkError";

  constructor(cause: unknown) {
    super("La requête API n’a pas pu atteindre le serveur.", { cause });
  }
}

/** The answer broke the contract. Status 200: its data was refused; status 0: the transport failed without an error. */
export class ApiProtocolError extends Error {
  override readonly name = "ApiProtocolError";

  constructor(
    message: string,
    readonly status: number,
  ) {
    super(message);
  }
}

export class ApiHttpError extends Error {
  override readonly name = "ApiHttpError";
  readonly code: ApiErrorCode;
  readonly details: JsonValue;
  readonly fieldErrors: Record<string, string[]>;
  readonly requestId: string;

  constructor(
    readonly status: number,
    body: ApiErrorBody,
  ) {
    super(body.message);
    this.code = body.code;
    this.details = body.details;
    this.fieldErrors = body.fieldErrors;
    this.requestId = body.requestId;
  }
}
