import type { ApiErrorBody } from "./apiEnvelopes";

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

export class ApiNetworkError extends Error {
  override readonly name = "ApiNetworkError";

  constructor(
    cause: unknown,
    /** A write that left the device: the server may have carried it out. */
    readonly mayBeSaved = false,
  ) {
    super("Connexion impossible. Vérifiez votre connexion puis réessayez.", { cause });
  }
}

/** Ends a pending request when the person switches to another workspace. */
export class EspaceSwitchError extends DOMException {
  constructor(readonly mayBeSaved = false) {
    super(
      mayBeSaved
        ? "L’espace a changé avant la réponse du serveur. L’opération a peut-être été enregistrée."
        : "La requête a été annulée pendant le changement d’espace.",
      "AbortError",
    );
  }
}

/** Whether a write failed in a way that leaves open if the server carried it out. */
export const isLostAnswer = (error: unknown) =>
  (error instanceof ApiNetworkError || error instanceof EspaceSwitchError) && error.mayBeSaved;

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
  override readonly name: string = "ApiHttpError";
  readonly code: ApiErrorCode;
  readonly details: ApiErrorBody["details"];
  readonly fieldErrors: FieldErrors;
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

/** Whether the server has refused what was sent. An expired session, too many requests or a failure of its own may pass. */
export const isRefusal = (error: unknown) =>
  error instanceof ApiHttpError && error.status < 500 && ![401, 429].includes(error.status);

/** The server's sentence for other content under the id of a creation that it has carried out. */
export const firstIsRecorded =
  "Votre premier envoi est enregistré, sans ce que vous avez changé depuis : enregistrer ici en créerait un deuxième.";

/** Whether the workspace has too few credits left for what was asked. */
export const isOutOfCredit = (error: unknown) => error instanceof ApiHttpError && error.code === "insufficientCredit";

export type FieldErrors = Record<string, string[]>;

/** Input that breaks its schema, field by field, in the shape of the platform's own refusals. */
export class InputError extends Error {
  override readonly name = "InputError";

  constructor(readonly fieldErrors: FieldErrors) {
    super([...new Set(Object.values(fieldErrors).flat())].join(" "));
  }
}

/** The record doesn’t exist: asking again won’t help. */
export const isNotFound = (error: unknown) => error instanceof ApiHttpError && error.status === 404;
