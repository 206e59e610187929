import { create, read, remove, removeWith } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import {
  parseSessionList,
  parseSessionRevoked,
  parseTotpSetup,
  parseTwoFactorDisabled,
  parseTwoFactorStatus,
} from "@/core/records/account";

/** What the security page shows belongs to one session: the next person on this device must not see it. */
export const securityQueryKey = (sessionId: string, ...rest: string[]) => ["security", sessionId, ...rest];

/** How a person’s account is protected, and where it is open. */
export const securityApi = Object.freeze({
  readTwoFactorStatus: () => utilisateurClient.request("/auth/2fa", read).then(parseTwoFactorStatus),
  startTotpSetup: () => utilisateurClient.request("/auth/2fa/totp/setup", create()).then(parseTotpSetup),
  confirmTotpSetup: (code: string) =>
    utilisateurClient.request("/auth/2fa/totp/confirm", create({ code })).then(parseTwoFactorStatus),
  disableTwoFactor: (proof: { motDePasse: string; code: string }) =>
    utilisateurClient.request("/auth/2fa", removeWith(proof)).then(parseTwoFactorDisabled),

  listSessions: () => utilisateurClient.request("/auth/sessions", read).then((data) => parseSessionList(data).sessions),
  revokeSession: (refreshSessionId: string) =>
    utilisateurClient
      .request(`/auth/sessions/${encodeURIComponent(refreshSessionId)}`, remove)
      .then(parseSessionRevoked),
});
