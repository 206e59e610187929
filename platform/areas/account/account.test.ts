/*
 * Exercises sign-in, registration and account security from the outside: each test sends requests
 * through devices of a test platform and compares the answers. A successful call gives the
 * answer's data, a refused one a string such as "401 sessionExpired", so both can go through the
 * same expectation. Where a request can't produce the state that a test needs, the test reads or
 * changes the platform's store directly. Codes and links are taken from the outbox, and
 * second-factor codes are computed from the secret. The order of calls matters in nearly every
 * test, since each one builds on the sessions, drafts or challenges opened before.
 */
import { utilisateurs } from "@platform/core/accounts";
import * as passwords from "@platform/core/auth/passwords";
import { sessions } from "@platform/core/auth/sessions";
import { totpCode } from "@platform/core/auth/totp";
import { demo } from "@platform/core/demo";
import { pageUrl } from "@platform/core/platformDomain";
import { nextEvent, prepareAccount, startTestPlatform, type TestPlatform } from "@tests/helpers/platformClient";
import { beforeEach, expect, test, vi } from "vitest";
import {
  parseLoggedOut,
  parseLoginResult,
  parseRegistrationResult,
  parseSessionList,
  parseSessionResult,
  parseSessionUser,
  parseTotpSetup,
  parseTwoFactorStatus,
  parseUtilisateurProfile,
  parseUtilisateurVerification,
} from "@/core/records/account";
import { demoPassword } from "./people.demo";

let platform: TestPlatform;
// The tests change passwords, use up limits and end sessions, so each one needs a platform of its
// own. Otherwise a later sign-in with the demo password could fail.
beforeEach(async () => {
  platform = await startTestPlatform();
});

/**
 * Without an e-mail this gives an empty text, so the code or link cut out of it is undefined and
 * the request that needs it is refused.
 */
const lastEmailTo = (address: string) => platform.outbox.lastTo(address)?.text ?? "";

// Comparing the parsed value with the raw answer catches a field that the parser drops or
// converts, besides a shape that it refuses.
test.each<[string, (data: unknown) => unknown]>([
  ["/auth/me", parseSessionUser],
  ["/auth/sessions", parseSessionList],
  ["/auth/2fa", parseTwoFactorStatus],
  ["/utilisateurs/me/profil", parseUtilisateurProfile],
  ["/utilisateurs/me/verification", parseUtilisateurVerification],
])("the application reads GET %s", async (path, parse) => {
  const data = await platform.signIn("hanta").call(`GET ${path}`);
  expect(parse(data)).toEqual(data);
});

test("a registration without a telephone succeeds, and again when it is repeated with the same password", async () => {
  const account = await prepareAccount(platform, "lova@example.test");
  const { utilisateurId } = parseRegistrationResult(await platform.openDevice().call("POST /auth/register", account));

  // A second device stands for somebody who never received the first answer and so holds no token
  // yet.
  const lova = platform.openDevice();
  const otherPassword = { ...account, motDePasse: "Un-autre-mot-2-passe" };
  // The array is filled from left to right, so the token is read after the refused call. It must
  // still be empty: a wrong password may not open a session.
  expect([await lova.call("POST /auth/register", otherPassword), lova.token]).toEqual([
    "409 emailAlreadyRegistered",
    "",
  ]);
  expect(await lova.call("POST /auth/register", account)).toMatchObject({ utilisateurId, sessionStatus: "active" });
  expect(await lova.call("GET /utilisateurs/me/profil")).toMatchObject({ utilisateurId, telephone: null });
  // The draft is still kept to recognise repeats, but every route that reads or changes it treats
  // a draft that became an account as not found.
  expect(await lova.call(`GET /auth/registration-drafts/${account.registrationDraftId}`)).toBe(
    "404 registrationDraftNotFound",
  );
});

// A repeat is answered with a session for the password alone, so an account that needs more than
// that, or is suspended, must be refused.
test.each([{ twoFactorEnabledAt: "2026-01-01T00:00:00.000Z" }, { statut: "suspended" as const }])(
  "a repeated registration is no way around %o",
  async (changes) => {
    const account = await prepareAccount(platform, "lova@example.test");
    const { utilisateurId } = await platform.openDevice().call("POST /auth/register", account);
    // The change comes after the registration, so the repeat below carries the right password and
    // only the changed field can cause the refusal.
    platform.store(utilisateurs).change(utilisateurId, changes);
    expect(await platform.openDevice().call("POST /auth/register", account)).toBe("409 emailAlreadyRegistered");
  },
);

test("five wrong codes end a registration and a two-factor challenge", async () => {
  const { call } = platform.openDevice();
  const email = "lova@example.test";
  const { registrationDraftId } = await call("POST /auth/registration-drafts", { email });
  // The code may be undefined because it is later cut out of an e-mail with a pattern that might
  // not match.
  const confirmEmail = (code?: string) =>
    call(`POST /auth/registration-drafts/${registrationDraftId}/confirmation-email`, { code });
  const { challenge } = await call("POST /auth/login", { email: "noro@brevantil.test", motDePasse: demoPassword });
  const confirmLogin = (code: string) => call("POST /auth/login/2fa", { challengeId: challenge.challengeId, code });
  // Each round spends one attempt on the draft and one on the challenge. "0" can't be right by
  // chance, since an e-mailed code always has six digits. The draft counts 1 to 4 and is closed at
  // the fifth.
  for (let attempt = 0; attempt < 5; attempt++) await Promise.all([confirmEmail("0"), confirmLogin("0")]);

  // Both checks now send the right code. A refusal therefore shows that the draft and the
  // challenge themselves are gone, not that the code was wrong.
  expect(await confirmEmail(lastEmailTo(email).match(/\d{6}/)?.[0])).toBe("404 registrationDraftNotFound");
  const { totpSecret } = platform.store(utilisateurs).require(demo.noro);
  expect(await confirmLogin(totpCode(totpSecret ?? ""))).toBe("401 twoFactorChallengeInvalid");
});

test("a repeated two-factor activation succeeds, but never switches it back on", async () => {
  const mamy = platform.signIn("mamy");
  const { secret } = await mamy.call("POST /auth/2fa/totp/setup");
  const code = totpCode(secret);
  const status = await mamy.call("POST /auth/2fa/totp/confirm", { code });
  expect(await mamy.call("POST /auth/2fa/totp/confirm", { code })).toEqual({ ...status, enabled: true });
  // While the second factor is on, a repeat still has to bring a valid code: being switched on
  // already isn't enough to succeed.
  expect(await mamy.call("POST /auth/2fa/totp/confirm", { code: "0" })).toBe("400 invalidPayload");
  await mamy.call("DELETE /auth/2fa", { motDePasse: demoPassword, code });
  // The code is the one that worked a moment ago, so the refusal comes from the state of the
  // account. A wrong code would have given 400 as above.
  expect(await platform.signIn("mamy").call("POST /auth/2fa/totp/confirm", { code })).toBe("409 invalidState");
});

test("the session in use has a time of last use", async () => {
  // An array in toMatchObject must match in length too, so this also expects exactly one session
  // after one sign-in.
  expect(await platform.signIn("hanta").call("GET /auth/sessions")).toMatchObject({
    sessions: [{ derniereUtilisationAt: expect.any(String) }],
  });
});

test("two-factor authentication is switched on, asked for, and switched off everywhere", async () => {
  const phone = platform.signIn("mamy");
  const { secret } = parseTotpSetup(await phone.call("POST /auth/2fa/totp/setup"));
  parseTwoFactorStatus(await phone.call("POST /auth/2fa/totp/confirm", { code: totpCode(secret) }));

  const desk = platform.openDevice();
  const credentials = { email: "mamy@brevantil.test", motDePasse: demoPassword };
  const login = parseLoginResult(await desk.call("POST /auth/login", credentials));
  // The test narrows the union type here. If no second factor were asked for, the id would be
  // false and the sign-in below couldn't succeed.
  const challengeId = login.requiresTwoFactor && login.challenge.challengeId;
  // The password alone must not leave a token on the device; only the code does that.
  expect(desk.token).toBe("");
  // One wrong code leaves the challenge open, as the next call uses the same id with the right
  // code.
  expect(await desk.call("POST /auth/login/2fa", { challengeId, code: "12" })).toBe("401 twoFactorChallengeInvalid");
  parseSessionResult(await desk.call("POST /auth/login/2fa", { challengeId, code: totpCode(secret) }));

  await desk.call("DELETE /auth/2fa", { ...credentials, code: totpCode(secret) });
  // The phone was signed in before the second factor existed and took no part in switching it off,
  // yet its session ends too.
  expect(await phone.call("GET /auth/me")).toBe("401 authenticationRequired");
});

// A string is the whole refusal, while an object names only the fields that matter. The identities
// behind these proofs decide the outcome: the Facebook token has no e-mail address, hence the
// null, and an unknown proof has no identity at all.
test.each([
  ["google", "demo-google-credential", { status: "login", login: { requiresTwoFactor: false } }],
  ["google", "demo-google-two-factor", { status: "login", login: { requiresTwoFactor: true } }],
  ["google", "demo-google-known-email", { status: "requiresAccountLink" }],
  ["google", "demo-google-newcomer", { status: "requiresRegistration" }],
  ["facebook", "demo-facebook-linked", { status: "login" }],
  ["facebook", "demo-facebook-token", { status: "requiresRegistration", challenge: { email: null } }],
  ["google", "made-up", "401 invalidCredentials"],
])("signing in with %s and %s", async (provider, proof, expected) => {
  // Google's route takes the credential and Facebook's the access token. Sending the proof under
  // both names lets one body serve every row.
  const body = { credential: proof, accessToken: proof };
  const answer = await platform.openDevice().call(`POST /auth/${provider}`, body);
  if (typeof expected === "string") expect(answer).toBe(expected);
  else expect(answer).toMatchObject(expected);
});

test.each([{ telephone: "+261341200088" }, {}])(
  "a Google newcomer who sends %o gets an account, which opens by itself the next time",
  async (typed) => {
    const device = platform.openDevice();
    const body = { credential: "demo-google-newcomer" };
    const { challenge } = await device.call("POST /auth/google", body);
    // The name and address are left out, because the demo identity behind this credential already
    // has them. Only the telephone varies between the two cases.
    const form = { challengeId: challenge.challengeId, ...typed };
    expect(await device.call("POST /auth/google/register", form)).toMatchObject({ status: "login" });
    // A new device with the same proof shows that the registration tied the Google identity to the
    // account, so that no form is needed again.
    expect(await platform.openDevice().call("POST /auth/google", body)).toMatchObject({ status: "login" });
  },
);

test("a forgotten password is replaced by the link of the e-mail, and no link sent before replaces it again", async () => {
  const device = platform.openDevice();
  const email = "noro@brevantil.test";
  const requestLink = async () => {
    // Whoever asks for the link doesn't choose the site to which it leads.
    await device.call("POST /auth/password-reset/request", { email }, { origin: "http://localhost:1" });
    // Splitting at the platform's own page address checks where the link leads. Had it followed
    // the origin sent above, the separator wouldn't occur, the token would be undefined and the
    // confirmation would fail.
    return { token: lastEmailTo(email).split(pageUrl("/changement-mdp?token="))[1], newPassword: "Un-mot-2-passe" };
  };
  // Both links are requested before either is used, so both hold the hash of the same old
  // password.
  const former = await requestLink();
  const body = await requestLink();
  expect(await device.call("POST /auth/password-reset/confirm", body)).toEqual({ passwordChanged: true });
  // Once the hash has changed, neither link finds its account: the used one can't serve twice, and
  // the older one fails without ever having been used.
  for (const used of [body, former])
    expect(await device.call("POST /auth/password-reset/confirm", used)).toBe("400 invalidReference");
  const login = await device.call("POST /auth/login", { email, motDePasse: body.newPassword });
  // A reset leaves the second factor on when the address was already proven, so reading the
  // e-mails isn't enough to get in.
  expect(parseLoginResult(login).requiresTwoFactor).toBe(true);
});

test("a whole office can sign in at once", async () => {
  const credentials = { email: "hanta@brevantil.test", motDePasse: demoPassword };
  const signIns = Array.from({ length: 20 }, () => platform.openDevice().call("POST /auth/login", credentials));
  // Refusals are strings, so the list keeps just those, and a failure prints what they were.
  // Twenty correct sign-ins to one account must not run into a limit.
  expect((await Promise.all(signIns)).filter((answer) => typeof answer === "string")).toEqual([]);
});

test("a password that is replaced while it is compared opens no session", async () => {
  // The replacement runs once, in the middle of the sign-in: it stores another password and still
  // reports a match for the old one. The sign-in has to notice that the account changed while it
  // waited.
  vi.spyOn(passwords, "isPasswordAsync").mockImplementationOnce(async () => {
    platform.store(utilisateurs).change(demo.hanta, { passwordHash: passwords.hashPassword("Un-mot-2-passe") });
    return true;
  });
  const credentials = { email: "hanta@brevantil.test", motDePasse: demoPassword };
  expect(await platform.openDevice().call("POST /auth/login", credentials)).toBe("401 invalidCredentials");
});

test("a sign-in that waits for its code ends with the password that began it", async () => {
  const email = "noro@brevantil.test";
  const device = platform.openDevice();
  const { challenge } = await device.call("POST /auth/login", { email, motDePasse: demoPassword });
  await device.call("POST /auth/password-reset/request", { email });
  const reset = { token: lastEmailTo(email).split("token=")[1], newPassword: "Un-mot-2-passe" };
  await device.call("POST /auth/password-reset/confirm", reset);
  // The secret is read after the reset, so the code is right for the account as it now stands and
  // only the challenge can be at fault.
  const code = totpCode(platform.store(utilisateurs).get(demo.noro)?.totpSecret ?? "");
  expect(await device.call("POST /auth/login/2fa", { challengeId: challenge.challengeId, code })).toBe(
    "401 twoFactorChallengeInvalid",
  );
});

test("who registered with somebody else's address through Facebook is out once its owner resets the password", async () => {
  const attacker = platform.openDevice();
  const email = "victime@example.test";
  const proof = { accessToken: "demo-facebook-token" };
  const { challenge } = await attacker.call("POST /auth/facebook", proof);
  // This proof brings no e-mail address, so the one typed here is taken on trust and remains
  // unproven until somebody resets the password through it.
  const person = { challengeId: challenge.challengeId, email, nom: "Ranaivo", prenom: "Fara" };
  expect(await attacker.call("POST /auth/facebook/register", person)).toMatchObject({ status: "login" });
  // A second factor set up before the owner arrives would lock the owner out even with a new
  // password, unless the reset removes it.
  const { secret } = await attacker.call("POST /auth/2fa/totp/setup");
  await attacker.call("POST /auth/2fa/totp/confirm", { code: totpCode(secret) });

  const owner = platform.openDevice();
  await owner.call("POST /auth/password-reset/request", { email });
  const reset = { token: lastEmailTo(email).split("token=")[1], newPassword: "Un-mot-2-passe" };
  await owner.call("POST /auth/password-reset/confirm", reset);
  // The reset also cut the link between the Facebook identity and the account, so the same proof
  // is a newcomer's again.
  expect(await attacker.call("POST /auth/facebook", proof)).toMatchObject({ status: "requiresRegistration" });
  const login = await owner.call("POST /auth/login", { email, motDePasse: reset.newPassword });
  expect(parseLoginResult(login).requiresTwoFactor).toBe(false);
});

test("who guesses passwords is stopped, and nobody else", async () => {
  const { call } = platform.openDevice();
  const guess = (email: string) => call("POST /auth/login", { email, motDePasse: "?" });
  // The address belongs to no account, but the guesses count all the same. The first hundred are
  // let through to the password check, and the next one is stopped.
  for (let attempt = 0; attempt < 100; attempt++) await guess("personne@example.test");
  expect(await guess("personne@example.test")).toBe("429 rateLimitExceeded");
  // The same device gets the ordinary refusal for another address, so the count hangs on the
  // address and doesn't block the device.
  expect(await guess("hanta@brevantil.test")).toBe("401 invalidCredentials");
});

test("the codes of one account can't be guessed by beginning the sign-in anew; a new password lets its owner in", async () => {
  const { call } = platform.openDevice();
  const { totpSecret } = platform.store(utilisateurs).require(demo.noro);
  const signIn = async (code: string) => {
    // Each call starts with a new challenge, so the limit of five wrong codes per challenge is
    // never reached. Only a count kept for the account can stop this.
    const { login } = await call("POST /auth/google", { credential: "demo-google-two-factor" });
    return call("POST /auth/login/2fa", { challengeId: login.challenge.challengeId, code });
  };
  for (let attempt = 0; attempt < 100; attempt++) expect(await signIn("0")).toBe("401 twoFactorChallengeInvalid");
  // Past the limit even the right code is refused, otherwise guessing could go on.
  expect(await signIn(totpCode(totpSecret ?? ""))).toBe("429 rateLimitExceeded");

  const email = "noro@brevantil.test";
  await call("POST /auth/password-reset/request", { email });
  const reset = { token: lastEmailTo(email).split("token=")[1], newPassword: "Un-mot-2-passe" };
  await call("POST /auth/password-reset/confirm", reset);
  // Parsing is the assertion here, as a refusal string has no session in it. The secret read at
  // the start still works, because this reset keeps the second factor and only allows codes again.
  parseSessionResult(await signIn(totpCode(totpSecret ?? "")));
});

test("a code of the second factor opens one session", async () => {
  // Computed once, so that both sign-ins send the identical code, each with a challenge of its
  // own.
  const code = totpCode(platform.store(utilisateurs).require(demo.noro).totpSecret ?? "");
  const signIn = async () => {
    const { call } = platform.openDevice();
    const { login } = await call("POST /auth/google", { credential: "demo-google-two-factor" });
    return call("POST /auth/login/2fa", { challengeId: login.challenge.challengeId, code });
  };
  parseSessionResult(await signIn());
  expect(await signIn()).toBe("401 twoFactorChallengeInvalid");
});

test("a registration sends so many codes to one address, and no more", async () => {
  const { call } = platform.openDevice();
  const { registrationDraftId } = await call("POST /auth/registration-drafts", { email: "lova@example.test" });
  const resend = () => call(`POST /auth/registration-drafts/${registrationDraftId}/confirmation-email/resend`);
  // The count begins at 1 because opening the draft has already sent a code. With 99 resends that
  // makes 100, and the next one is refused.
  for (let sent = 1; sent < 100; sent++) expect(await resend()).toEqual({ sent: true });
  expect(await resend()).toBe("429 rateLimitExceeded");
});

test("a session that has expired can be renewed, until it is ended", async () => {
  const device = platform.signIn("tiana");
  const { sessionId } = parseSessionUser(await device.call("GET /auth/me"));
  // The answer of /auth/me has the sessionId, while the store changes a session by its
  // refreshSessionId, so it is looked up first.
  const { refreshSessionId } = platform.store(sessions).find({ sessionId }) ?? { refreshSessionId: 0 };
  platform.store(sessions).change(refreshSessionId, { expiration: "2020-01-01T00:00:00.000Z" });
  // An expired session is told apart from an ended one: sessionExpired here still allows the
  // renewal below.
  expect(await device.call("GET /auth/me")).toBe("401 sessionExpired");

  const formerToken = device.token;
  const { session } = parseSessionResult(await device.call("POST /auth/refresh"));
  expect(parseSessionUser(await device.call("GET /auth/me")).expiration).toBe(session.expiration);
  expect(device.token).toMatch(/^[\w-]{64}$/);
  expect(device.token).not.toBe(formerToken);

  const endedToken = device.token;
  parseLoggedOut(await device.call("POST /auth/logout"));
  expect(device.token).toBe("");
  // Signing out clears the token on the device. Putting it back proves that the server refuses it
  // too, for requests and for renewal.
  device.token = endedToken;
  expect(await device.call("GET /auth/me")).toBe("401 authenticationRequired");
  expect(await device.call("POST /auth/refresh")).toBe("401 sessionExpired");
});

test("after a renewal the earlier tokens end with the first use of the new one, a minute later", async () => {
  const device = platform.signIn("tiana");
  const earlier = device.token;
  // Each renewal starts again from the earlier token, as a device does when it never saw the first
  // answer.
  const renew = async () => {
    device.token = earlier;
    await device.call("POST /auth/refresh");
    return device.token;
  };
  const isSignedIn = async (token: string) => {
    device.token = token;
    return (await device.send("GET /auth/me")).ok;
  };
  // The first answer is lost, or reaches the device last.
  const [lost, renewed] = [await renew(), await renew()];
  expect([await isSignedIn(renewed), await isSignedIn(lost)]).toEqual([true, true]);
  // Only Date is faked, so real timers go on working for the requests while the clock stands a
  // minute ahead.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
  // The elements are evaluated in order. The renewed token comes last, so the other two still pass
  // here, and its use is what ends them for the next line.
  expect([await isSignedIn(lost), await isSignedIn(earlier), await isSignedIn(renewed)]).toEqual([true, true, true]);
  expect([await isSignedIn(lost), await isSignedIn(earlier), await isSignedIn(renewed)]).toEqual([false, false, true]);
});

test("the realtime channel closes on a device that its owner has signed out from another one", async () => {
  const lost = platform.signIn("hanta");
  const socket = await lost.connect();
  // Listening starts before the session is ended, so the event can't slip by unheard.
  const closed = nextEvent(socket, "disconnect");
  const { sessionId } = parseSessionUser(await lost.call("GET /auth/me"));
  const desk = platform.signIn("hanta");
  const { sessions: devices } = parseSessionList(await desk.call("GET /auth/sessions"));
  const device = devices.find((entry) => entry.sessionId === sessionId);
  await desk.call(`DELETE /auth/sessions/${device?.refreshSessionId}`);
  // This is the reason Socket.IO gives when the server closes the connection, as opposed to a
  // network failure or the client leaving.
  expect(await closed).toBe("io server disconnect");
  expect(await lost.call("GET /auth/me")).toBe("401 authenticationRequired");
});
