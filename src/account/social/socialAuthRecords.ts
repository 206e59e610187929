import { type LoginResult, parseLoginResult } from "@/core/records/account";
import {
  apiDataError,
  type FieldReader,
  oneOf,
  readBoolean,
  readNonEmptyString,
  readRecord,
  requireApiObject,
  requireExactKeys,
} from "@/core/records/checks";

const readTextOrNull: FieldReader<string | null> = (record, key, path) =>
  record[key] === null ? null : readNonEmptyString(record, key, path);

const readDateText: FieldReader<string> = (record, key, path) => {
  const text = readNonEmptyString(record, key, path);
  if (Number.isNaN(Date.parse(text))) throw apiDataError(`${path}.${key}`);
  return text;
};

/** How to ask Google who somebody is; null where it is switched off. */
export const parseGoogleAuthConfig = (data: unknown) => {
  const { enabled, clientId } = readRecord(data, "data", { enabled: readBoolean, clientId: readTextOrNull });
  if (enabled !== (clientId !== null)) throw apiDataError("data.clientId");
  return clientId === null ? null : { clientId };
};
export type GoogleAuthConfig = NonNullable<ReturnType<typeof parseGoogleAuthConfig>>;

export const parseFacebookAuthConfig = (data: unknown) => {
  const { enabled, appId, graphVersion } = readRecord(data, "data", {
    enabled: readBoolean,
    appId: readTextOrNull,
    graphVersion: readTextOrNull,
  });
  const config = appId === null || graphVersion === null ? null : { appId, graphVersion };
  if (enabled !== (config !== null)) throw apiDataError("data.enabled");
  return config;
};
export type FacebookAuthConfig = NonNullable<ReturnType<typeof parseFacebookAuthConfig>>;

const challengeFields = { challengeId: readNonEmptyString, expiration: readDateText };

const parseAccountLinkChallenge = (value: unknown, path: string) =>
  readRecord(value, path, { ...challengeFields, email: readNonEmptyString });
type AccountLinkChallenge = ReturnType<typeof parseAccountLinkChallenge>;

const parseRegistrationChallenge = (value: unknown, path: string) =>
  readRecord(value, path, {
    ...challengeFields,
    email: readTextOrNull,
    nomSuggere: readTextOrNull,
    prenomSuggere: readTextOrNull,
  });
export type SocialRegistrationChallenge = ReturnType<typeof parseRegistrationChallenge>;

/** What follows when a provider has said who somebody is. */
export type SocialAuthResult =
  | { status: "login"; login: LoginResult }
  | { status: "requiresAccountLink"; challenge: AccountLinkChallenge }
  | { status: "requiresRegistration"; challenge: SocialRegistrationChallenge };

const statuses = ["login", "requiresAccountLink", "requiresRegistration"] as const;

export const parseFacebookAuthResult = (data: unknown): SocialAuthResult => {
  const record = requireApiObject(data, "data");
  const status = oneOf(statuses)(record, "status", "data");
  requireExactKeys(record, ["status", status === "login" ? "login" : "challenge"], "data");
  switch (status) {
    case "login":
      return { status, login: parseLoginResult(record.login, "data.login") };
    case "requiresAccountLink":
      return { status, challenge: parseAccountLinkChallenge(record.challenge, "data.challenge") };
    case "requiresRegistration":
      return { status, challenge: parseRegistrationChallenge(record.challenge, "data.challenge") };
  }
};

/** Google always tells the address. */
export const parseGoogleAuthResult = (data: unknown) => {
  const result = parseFacebookAuthResult(data);
  if (result.status === "requiresRegistration" && result.challenge.email === null)
    throw apiDataError("data.challenge.email");
  return result;
};
