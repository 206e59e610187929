/*
 * Runs the parsers of account, workspace and integration records on sample data. The fixtures at
 * the top are valid records; the first group expects them back unchanged, and the second spreads
 * them with one detail altered and expects an error that names the path of the fault. Because the
 * fixtures are shared, a change to one of them affects several cases. The last tables test single
 * rules: amounts, ids and offer codes.
 */
import * as v from "valibot";
import { describe, expect, test } from "vitest";
import {
  kycDocumentSchema,
  parseLoginResult,
  parseRegistrationDraft,
  parseRegistrationResult,
  parseSentResult,
  parseSessionUser,
  parseTwoFactorStatus,
} from "./account";
import { answerParser } from "./answers";
import {
  isOfferCode,
  moneyAmount,
  parseEspaceContexte,
  parseEspaceMemberships,
  parseEspacePermissions,
} from "./espace";
import { espacePermissionKeys } from "./espacePermissionKeys";
import { recordId } from "./inputs";
import { parseModuleIntegrations } from "./moduleIntegrations";

/**
 * Lacks `profilIncomplet` and `verified`, which the cases for `parseSessionUser` add. The
 * registration result uses it as it stands.
 */
const session = {
  sessionId: "s1",
  utilisateurId: 7,
  email: "hanta@example.test",
  accountType: "customer",
  statut: "active",
  photo: null,
  expiration: "2027-01-01T00:00:00Z",
  systemRoles: [],
};
/**
 * Listed twice in one case below: the repeated `espaceId` is reported as `data.espaceId`, without
 * an index, since the fault belongs to the list and not to one item.
 */
const membership = {
  espaceId: 12,
  verified: true,
  nom: "Épicerie Hanta",
  sousDomaine: "epicerie-hanta",
  logoUrl: null,
  role: "proprietaire",
  memberStatus: "active",
};
const espace = {
  espaceId: 12,
  verified: true,
  createdByUtilisateurId: 7,
  nom: "Épicerie Hanta",
  sousDomaine: "epicerie-hanta",
  adresse: null,
  telephone: null,
  nif: null,
  stat: null,
  logoUrl: null,
  coverUrl: null,
  actif: true,
  dateCreation: "2026-01-01",
  dateModification: "2026-01-01",
};
const membre = {
  espaceMembreId: 3,
  espaceId: 12,
  utilisateurId: 7,
  verified: true,
  email: "hanta@example.test",
  nom: "",
  prenom: null,
  photo: null,
  role: "proprietaire",
  status: "active",
  joinedAt: "2026-01-01",
  dateCreation: "2026-01-01",
  dateModification: "2026-01-01",
};
/**
 * Workspace and member share `espaceId` 12. A case below gives the member 13 and expects the fault
 * at `data.membre.espaceId`.
 */
const contexte = { espace, membre, parametres: { fuseauHoraire: "Indian/Antananarivo", devise: "MGA" } };
/**
 * One decision for each known key, which makes the list complete. Reversed it is still accepted,
 * but `slice(1)` drops one key and the list is refused.
 */
const decisions = espacePermissionKeys.map((permissionKey) => ({ permissionKey, granted: true }));
const draft = { registrationDraftId: "d", email: "a@b.test", emailVerifie: false, expiration: "2027", profil: null };
/**
 * Has a single target, the `messages` capability. Setting `targetModule` as well gives it two,
 * which breaks the rule tested further down.
 */
const integration = {
  codeIntegration: "crmToMessages",
  nomIntegration: "CRM et messages",
  descriptionIntegration: "Écrire à un contact",
  sourceModule: "crm",
  sourceReference: null,
  targetModule: null,
  targetCapability: "messages",
  sourceActive: true,
  targetActive: true,
  modulesActive: true,
  configuredActive: true,
  active: true,
};

describe("records that follow the contract are read as they are", () => {
  // `toEqual(value)` shows that a parser neither drops, adds nor reorders anything in a valid
  // record.
  test.each([
    ["a signed-in user", parseSessionUser, { ...session, profilIncomplet: false, verified: true }],
    ["a draft without profile", parseRegistrationDraft, draft],
    ["no workspace at all", parseEspaceMemberships, []],
    ["a workspace context with an empty name", parseEspaceContexte, contexte],
    ["permissions in another order", parseEspacePermissions, [...decisions].reverse()],
    ["an integration", parseModuleIntegrations, [integration]],
  ])("%s", (_name, parse, value) => expect(parse(value)).toEqual(value));
});

describe("a value that breaks the contract is named by its path", () => {
  // Faulty by itself, since `totp` isn't among its `methods`. Two other cases use it too, yet
  // expect another path: the text `"true"` in place of a boolean, and an `authentication` next to
  // the challenge, are reported instead.
  const challenge = { challengeId: "c", method: "totp", methods: ["email"], expiration: "2027" };
  // Consistent as it stands: user 7 is also the user of the session, and an active status comes
  // with a session. The cases break one of these links at a time, with `activationFailed` or with
  // user 8.
  const result = { utilisateurId: 7, sessionStatus: "active", registrationDraftCleanupStatus: "deleted", session };
  // Each row holds the expected path, the parser and the value. The three two-factor rows show
  // that the fields depend on each other: when disabled, neither a method nor a list of methods
  // may remain, and when enabled, a date is needed. The `document` row passes its own root name,
  // which replaces `data` at the start of the path.
  test.each<[string, (value: unknown) => unknown, unknown]>([
    ["data", parseSessionUser, { ...session, profilIncomplet: false, verified: true, extra: 1 }],
    [
      "data.systemRoles",
      parseSessionUser,
      { ...session, systemRoles: ["systemAdmin", "systemAdmin"], profilIncomplet: false, verified: true },
    ],
    ["data.requiresTwoFactor", parseLoginResult, { requiresTwoFactor: "true", challenge }],
    ["data.challenge.methods", parseLoginResult, { requiresTwoFactor: true, challenge }],
    ["data", parseLoginResult, { requiresTwoFactor: true, challenge, authentication: { session } }],
    ["data.method", parseTwoFactorStatus, { enabled: false, method: "totp", methods: ["totp"], enabledAt: null }],
    ["data.methods", parseTwoFactorStatus, { enabled: false, method: null, methods: ["totp"], enabledAt: null }],
    ["data.enabledAt", parseTwoFactorStatus, { enabled: true, method: "totp", methods: ["totp"], enabledAt: null }],
    ["data.session", parseRegistrationResult, { ...result, sessionStatus: "activationFailed" }],
    ["data.session.utilisateurId", parseRegistrationResult, { ...result, utilisateurId: 8 }],
    ["data.profil.telephone", parseRegistrationDraft, { ...draft, profil: { nom: "R", prenom: "H", telephone: 34 } }],
    ["data.sent", parseSentResult, { sent: false }],
    [
      "document.checksum",
      answerParser(kycDocumentSchema, undefined, "document"),
      {
        kycDocumentId: 1,
        documentType: "Permis de conduire",
        objectKey: "k",
        mimeType: "image/png",
        checksum: "A".repeat(64),
        dateCreation: "2026",
      },
    ],
    ["data.espaceId", parseEspaceMemberships, [membership, membership]],
    [
      "data.parametres.devise",
      parseEspaceContexte,
      { ...contexte, parametres: { ...contexte.parametres, devise: "mga" } },
    ],
    ["data.membre.espaceId", parseEspaceContexte, { ...contexte, membre: { ...membre, espaceId: 13 } }],
    ["data.permissionKey", parseEspacePermissions, decisions.slice(1)],
    ["data[0].permissionKey", parseEspacePermissions, [{ permissionKey: "crm.fly", granted: true }]],
  ])("%s", (path, parse, value) =>
    expect(() => parse(value)).toThrow(
      expect.objectContaining({ status: 200, message: `La donnée API obligatoire ${path} est absente ou invalide.` }),
    ),
  );

  // The path ends in `target`, which is no field of the record but the name that the check across
  // both target fields gives to its fault.
  test("an integration with two targets is told in its own sentence", () =>
    expect(() => parseModuleIntegrations([{ ...integration, targetModule: "crm" }])).toThrow(
      "La réponse des intégrations est invalide à data[0].target.",
    ));
});

// In floating point 8.7 * 100 gives 869.9999999999999 and 0.07 * 100 gives 7.000000000000001, so a
// plain test for whole cents would refuse these valid amounts. 1.005 and 4.999 have a third
// decimal and must fail, even though they lie close to a valid amount.
test.each([
  [12.3, true],
  [8.7, true],
  [0.07, true],
  [1.005, false],
  [4.999, false],
  [-1, false],
])("the amount %d is accepted: %s", (amount, accepted) => {
  // A function, so that `toThrow` can call it and catch the error itself.
  const read = () => v.parse(moneyAmount, amount);
  if (accepted) expect(read()).toBe(amount);
  else expect(read).toThrow();
});

// 2 ** 53 is the first integer above the safe range, and the text `"1"` shows that nothing is
// converted to a number on the way.
test.each([0, 1.5, 2 ** 53, "1"])("%s is no identifier", (id) =>
  expect(() => answerParser(v.object({ id: recordId() }))({ id })).toThrow("data.id"),
);

// The number after `ia` can't be zero or start with one, so `ia12` is known while `ia0` and
// `ia012` are not.
test.each([
  ["ia12", true],
  ["cvCredit", true],
  ["ia0", false],
  ["ia012", false],
  ["gratuit", false],
])("the offer code %s is known: %s", (code, known) => expect(isOfferCode(code)).toBe(known));
