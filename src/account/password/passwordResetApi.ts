/*
 * Makes the two requests of a password reset through the public client, the first for the link and
 * the second with the token it carried. An answer that its parser throws on rejects the promise.
 */
import { publicClient } from "@/core/api/publicClient";
import { create } from "@/core/api/requestInits";
import { parsePasswordChanged, parsePasswordResetRequested } from "@/core/records/account";

export const passwordResetApi = Object.freeze({
  sendLink: (email: string) =>
    publicClient.request("/auth/password-reset/request", create({ email })).then(parsePasswordResetRequested),
  /** `token` is the secret of the link that came by e-mail. */
  setPassword: (token: string, newPassword: string) =>
    publicClient.request("/auth/password-reset/confirm", create({ token, newPassword })).then(parsePasswordChanged),
});
