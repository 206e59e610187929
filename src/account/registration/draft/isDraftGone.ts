import { ApiHttpError } from "@/core/records/apiErrors";

/** Whether the platform no longer has the registration that was asked for. */
export const isDraftGone = (failure: unknown) =>
  failure instanceof ApiHttpError &&
  (failure.code === "registrationDraftNotFound" || failure.code === "registrationDraftExpired");
