/*
 * Checks what the provider parsers accept and what they refuse. The first table compares parsed
 * values; the second expects an error whose message names the exact path of the faulty field.
 */
import { expect, test } from "vitest";
import {
  parseFacebookAuthConfig,
  parseFacebookAuthResult,
  parseGoogleAuthConfig,
  parseGoogleAuthResult,
} from "./socialAuthRecords";

/**
 * A registration challenge without an address. Facebook's parser accepts it in the first table and
 * Google's refuses it in the second, at `data.challenge.email`.
 */
const challenge = {
  challengeId: "c1",
  email: null,
  nomSuggere: null,
  prenomSuggere: "Lova",
  expiration: "2099-01-01T00:00:00Z",
};

test.each<[string, (data: unknown) => unknown, object, unknown]>([
  ["Google on", parseGoogleAuthConfig, { enabled: true, clientId: "g" }, { clientId: "g" }],
  ["Google off", parseGoogleAuthConfig, { enabled: false, clientId: null }, null],
  ["Facebook off", parseFacebookAuthConfig, { enabled: false, appId: "f", graphVersion: null }, null],
  [
    "a newcomer without an address",
    parseFacebookAuthResult,
    { status: "requiresRegistration", challenge },
    { status: "requiresRegistration", challenge },
  ],
])("%s is read", (_name, parse, data, expected) => expect(parse(data)).toEqual(expected));

// The path in each row is part of the contract under test. The last row mixes a login with a
// challenge, and is expected to fail at the root although its empty `login` is wrong too.
test.each<[string, (data: unknown) => unknown, object]>([
  ["data.clientId", parseGoogleAuthConfig, { enabled: true, clientId: null }],
  ["data.enabled", parseFacebookAuthConfig, { enabled: true, appId: "f", graphVersion: null }],
  ["data.status", parseFacebookAuthResult, { status: "refused", challenge }],
  ["data.challenge.email", parseGoogleAuthResult, { status: "requiresRegistration", challenge }],
  [
    "data.challenge.expiration",
    parseFacebookAuthResult,
    { status: "requiresAccountLink", challenge: { challengeId: "c1", email: "a@b.co", expiration: "demain" } },
  ],
  ["data", parseFacebookAuthResult, { status: "login", login: {}, challenge }],
])("what breaks the contract is refused at %s", (path, parse, data) =>
  expect(() => parse(data)).toThrow(`La donnée API obligatoire ${path} est absente ou invalide.`),
);
