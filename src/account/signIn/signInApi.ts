import { publicClient } from "@/core/api/publicClient";
import { create } from "@/core/api/requestInits";
import { parseLoginResult, parseSessionResult } from "@/core/records/account";

/** The requests that open a session with a password, then with a code where the account asks for one. */
export const signInApi = Object.freeze({
  login: async (email: string, motDePasse: string) =>
    parseLoginResult(await publicClient.requestSessionCreation("/auth/login", create({ email, motDePasse }))),
  verifyCode: async (challengeId: string, code: string) =>
    parseSessionResult(await publicClient.requestSessionCreation("/auth/login/2fa", create({ challengeId, code }))),
});
