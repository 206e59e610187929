import type { ApiErrorBody } from "@/core/records/apiEnvelopes";
import type { ApiErrorCode } from "@/core/records/apiErrors";

type RefusalExtras = Partial<Pick<ApiErrorBody, "details" | "fieldErrors">>;

/** An error answer, with the sentence that a person will read. Throwing it rolls the request's writes back. */
export class Refusal extends Error {
  keepsWrites = false;

  constructor(
    readonly status: number,
    readonly code: ApiErrorCode,
    message: string,
    readonly extras: RefusalExtras = {},
  ) {
    super(message);
  }
}

/** A refusal that commits what was written before it: a counted wrong code, for one. */
export const keepingWrites = (refusal: Refusal) => Object.assign(refusal, { keepsWrites: true });

/** The value, or a refusal (404 by default) when it is null or undefined. */
export const orRefuse = <Value>(
  value: Value | null | undefined,
  message: string,
  code: ApiErrorCode = "invalidReference",
  status = 404,
): Value => {
  if (value === null || value === undefined) throw new Refusal(status, code, message);
  return value;
};

export const invalidRequest = (message: string) => new Refusal(400, "invalidPayload", message);

export const invalidField = (field: string, message: string) =>
  new Refusal(400, "invalidPayload", message, { fieldErrors: { [field]: [message] } });
