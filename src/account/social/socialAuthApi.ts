/*
 * Builds the calls to the platform for each provider from four differences: the route key, the
 * field that carries the proof, and two parsers. Signing in, confirming a link and registering all
 * return the same kind of result, so the caller can treat their answers alike. Linking to an
 * existing account goes through another client and opens no session.
 */
import { publicClient } from "@/core/api/publicClient";
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import type { JsonObject } from "@/core/records/json";
import {
  parseFacebookAuthConfig,
  parseFacebookAuthResult,
  parseGoogleAuthConfig,
  parseGoogleAuthResult,
  type SocialAuthResult,
} from "./socialAuthRecords";

type ProviderRoutes<Config> = {
  key: string;
  /** Under which name the provider's proof travels. */
  proof: string;
  parseConfig: (data: unknown) => Config | null;
  parseResult: (data: unknown) => SocialAuthResult;
};

const providerApi = <Config>({ key, proof, parseConfig, parseResult }: ProviderRoutes<Config>) => {
  // The parser runs on the answer of each call that may open a session, so a malformed answer
  // rejects the promise instead of reaching the caller.
  const openSession = (path: string, body: JsonObject) =>
    publicClient.requestSessionCreation(path, create(body)).then(parseResult);
  return Object.freeze({
    readConfig: () => publicClient.request(`/auth/${key}/config`, read).then(parseConfig),
    // The field name is computed: Google's `signIn("x")` posts `{ credential: "x" }` to
    // `/auth/google`, Facebook's posts `{ accessToken: "x" }` to `/auth/facebook`.
    signIn: (given: string) => openSession(`/auth/${key}`, { [proof]: given }),
    /** Signs in to the account that already has the provider's address, and links the two. */
    confirmLink: (challengeId: string, motDePasse: string) =>
      openSession(`/auth/${key}/link`, { challengeId, motDePasse }),
    register: (challengeId: string, profile: JsonObject) =>
      openSession(`/auth/${key}/register`, { challengeId, ...profile }),
    // The answer isn't parsed: the caller only waits for the request to succeed.
    linkToAccount: (given: string) => utilisateurClient.request(`/account/links/${key}`, create({ [proof]: given })),
  });
};

export const googleAuthApi = providerApi({
  key: "google",
  proof: "credential",
  parseConfig: parseGoogleAuthConfig,
  parseResult: parseGoogleAuthResult,
});
export const facebookAuthApi = providerApi({
  key: "facebook",
  proof: "accessToken",
  parseConfig: parseFacebookAuthConfig,
  parseResult: parseFacebookAuthResult,
});

export type SocialAuthApi<Config> = ReturnType<typeof providerApi<Config>>;
