/*
 * Checks the pure rules behind registration with tables of cases: which step a draft leads to,
 * which addresses and passwords pass, how keys and paths are built, and which obstacle is
 * reported.
 */
import { expect, test } from "vitest";
import type { RegistrationDraft } from "@/core/records/account";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { isRegistrationEmail } from "../signIn/emailAddress";
import { findRegistrationObstacle } from "./draft/findRegistrationObstacle";
import { registrationStep } from "./draft/registrationStep";
import { passwordRules } from "./fields/passwordRules";
import { registrationDraftPath, registrationFlowKey, sessionActivationFailedPath } from "./registrationPaths";

const profil = { nom: "Rasoa", prenom: "Lova", telephone: "+261341200066" };

// The second case has a profile but an unverified address, and so shows that the code comes before
// the profile.
test.each<[Pick<RegistrationDraft, "emailVerifie" | "profil"> | null, string]>([
  [null, "email"],
  [{ emailVerifie: false, profil }, "code"],
  [{ emailVerifie: true, profil: null }, "profile"],
  [{ emailVerifie: true, profil }, "password"],
])("the draft %j goes on with the step %s", (draft, step) => expect(registrationStep(draft)).toBe(step));

// Capitals and a trailing space are refused, not mended.
test.each([
  ["a@b.co", true],
  ["a@b.c.d", true],
  ["a@b.c", false],
  ["A@b.co", false],
  ["a@b.co ", false],
  ["a b@c.co", false],
  ["", false],
])("%j is an address to register with: %s", (email, isValid) => expect(isRegistrationEmail(email)).toBe(isValid));

// Only unaccented letters count as upper or lower case. "É1!" therefore lacks an uppercase letter,
// and the é of the first case serves as its symbol. In "abc def" the space is the symbol, and its
// seven characters are one too few.
test.each([
  ["Abcdefg1é", []],
  ["Abcdefg1", ["symbol"]],
  ["abc def", ["length", "uppercase", "number"]],
  ["É1!", ["length", "lowercase", "uppercase"]],
])("the password %s lacks %j", (password, lacking) => {
  const unmet = passwordRules(password).filter(({ isMet }) => !isMet);
  expect(unmet.map(({ key }) => key)).toEqual(lacking);
});

// Each value is preceded by its length, so "ab" becomes "2:ab". A token that reads "none" would
// give "4:none" and stay distinct from a missing one.
test("a registration is known by its invitation and its draft", () => {
  expect(registrationFlowKey("ab", "x1")).toBe("invitation:2:ab:draft:2:x1");
  expect(registrationFlowKey(null, null)).toBe("invitation:none:draft:none");
});

test("what an address carries is encoded, and keeps its order", () => {
  expect(registrationDraftPath("a/b", "x 1", "/espace?vue=2")).toBe(
    "/invitations/a%2Fb/inscription?registrationDraftId=x%201&redirect=%2Fespace%3Fvue%3D2",
  );
  // A null redirect leaves the parameter out altogether.
  expect(sessionActivationFailedPath(null)).toBe("/connexion?registration=sessionActivationFailed");
});

const email = "lova@example.test";
const failure = new ApiNetworkError(null);
/**
 * The neutral state: each case below overrides only the fields that it is about.
 */
const nothing = { draft: null, draftError: null, invitation: null, invitationError: null, isInvitationPast: false };
const invitation = { email, status: "pending" } as const;

// The titles tell the obstacles apart. The last case has both a draft and an error and expects
// null, since a draft that is known outweighs a failed new reading.
test.each([
  ["no draft and no invitation", {}, null],
  ["a pending invitation", { invitation, draft: { email } }, null],
  ["a draft for another address", { invitation, draft: { email: "autre@example.test" } }, "Brouillon incompatible"],
  ["a draft that can't be read", { invitation, draftError: failure }, "Inscription inaccessible"],
  ["an invitation that can't be read", { draft: { email }, invitationError: failure }, "Invitation inaccessible"],
  ["an answered invitation", { invitation: { email, status: "revoked" as const } }, "Invitation indisponible"],
  ["an invitation that has expired meanwhile", { invitation, isInvitationPast: true }, "Invitation expirée"],
  ["a failed new reading of what is known", { draft: { email }, draftError: failure }, null],
])("%s is met with the right words", (_name, state, title) => {
  expect(findRegistrationObstacle({ ...nothing, ...state })?.title ?? null).toBe(title);
});
