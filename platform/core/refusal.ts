import type { ApiErrorBody, ApiErrorCode } from "@/core/records/apiErrors";

type RefusalExtras = Partial<Pick<ApiErrorBody, "details" | "fieldErrors">>;

/** A request that the platform turns down, with the sentence that a person will read. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: ApiErrorCode,
    message: string,
    readonly extras: RefusalExtras = {},
  ) {
    super(message);
  }
}

/** The value, or a refusal where there is none. */
export const orRefuse = <Value>(
  value: Value | null | undefined,
  message: string,
  code: ApiErrorCode = "invalidReference",
  status = 404,
): Value => {
  if (value === null || value === undefined) throw new Refusal(status, code, message);
  return value;
};

export const invalidField = (field: string, message: string) =>
  new Refusal(400, "invalidPayload", message, { fieldErrors: { [field]: [message] } });
