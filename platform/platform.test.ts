/*
 * Starts one platform with its data in memory and drives it over HTTP and socket.io, as separate
 * devices would. Answers go through the application's own parsers, and refusals come back as short
 * texts to compare. All tests share the same records, so what one test changes stays for those
 * after it, and their order matters in places.
 */
import { io, type Socket } from "socket.io-client";
import { afterAll, beforeAll, describe, expect, test } from "vitest";
import {
  parseLoggedOut,
  parseLoginResult,
  parseRegistrationDraft,
  parseRegistrationResult,
  parseSessionList,
  parseSessionResult,
  parseSessionUser,
  parseTotpSetup,
  parseTwoFactorStatus,
  parseUtilisateurProfile,
  parseUtilisateurVerification,
} from "@/core/records/account";
import {
  parseAuditEntries,
  parseBillingSummary,
  parseCreditBalance,
  parseCreditEntries,
  parseEspace,
  parseEspaceBootstrap,
  parseEspaceContexte,
  parseEspaceInvitation,
  parseEspaceInvitations,
  parseEspaceMembers,
  parseEspaceMemberships,
  parseEspaceModules,
  parseEspacePermissions,
  parseEspacePosition,
  parseEspaceSubscription,
  parseEspaceVerification,
  parseInvitationRegistration,
  parseSubdomainPreview,
} from "@/core/records/espace";
import { parseLieux } from "@/core/records/lieu";
import { parseModuleIntegrations } from "@/core/records/moduleIntegrations";
import { parsePublicModules } from "@/core/records/publicModules";
import { demoPassword } from "./areas/account/people.demo";
import { type Platform, startPlatform } from "./core/server";
import { sessions } from "./core/sessions";
import { totpCode } from "./core/totp";

let platform: Platform;
// Port 0 lets the system choose a free one, so the tests take the address from `platform.url`.
beforeAll(async () => {
  platform = await startPlatform({ port: 0, dataFile: ":memory:" });
});
afterAll(() => platform.close());

/**
 * `espaceId` travels as a header and is left out when it is missing; `origin` plays a page of
 * another site.
 */
type Call = { espaceId?: number; body?: unknown; origin?: string };

/** Calls the platform as one device does: it keeps the token that the last answer with one brought. */
const openDevice = () => {
  // `call` reads the token through `device`, not through `this`, so it still works once it is
  // taken out of the object, as `prepareAccount` does.
  const device = {
    token: "",
    /** The data of the answer, or the code of the refusal. */
    call: async (route: string, { espaceId, body, origin }: Call = {}) => {
      const [method, path] = route.split(" ");
      // A form gets no content type here: fetch sets it itself, with the boundary that separates
      // the parts. A fixed one would leave the server unable to split them.
      const isForm = body instanceof FormData;
      const response = await fetch(`${platform.url}${path}`, {
        method,
        headers: {
          ...(device.token && { authorization: `Bearer ${device.token}` }),
          ...(espaceId && { "x-espace-id": String(espaceId) }),
          ...(body !== undefined && !isForm && { "content-type": "application/json" }),
          ...(origin && { origin }),
        },
        body: body === undefined || isForm ? body : JSON.stringify(body),
      });
      // An answer without the header keeps the token, but an empty header clears it. With `||` in
      // place of `??` a logout would leave the old token on the device.
      device.token = response.headers.get("x-brevantil-session") ?? device.token;
      const answer = await response.json();
      // A refusal is returned, not thrown: a 404 with the code routeNotFound becomes "404
      // routeNotFound". A test that goes on after an unexpected refusal therefore holds a text
      // where it expects data.
      return response.ok ? answer.data : `${response.status} ${answer.error.code}`;
    },
  };
  return device;
};

type Device = ReturnType<typeof openDevice>;

/**
 * The answer to the login isn't checked. A name without an account gives a device with an empty
 * token, which the table of refusals uses for "nobody".
 */
const signIn = async (name: string) => {
  const device = openDevice();
  await device.call("POST /auth/login", { body: { email: `${name}@brevantil.test`, motDePasse: demoPassword } });
  return device;
};

/**
 * Without an e-mail this is an empty text, so a search for a code or a link in it finds nothing
 * and the calls after it are refused.
 */
const lastEmailTo = (address: string) => platform.outbox.lastTo(address)?.text ?? "";

/**
 * Only the signature of a PNG, with no picture behind it: the type of an upload is told by its
 * first bytes.
 */
const png = Buffer.from("89504e470d0a1a0a", "hex");

describe("what the platform answers is what the application reads", () => {
  test.each<[string, (data: unknown) => unknown]>([
    ["/auth/me", parseSessionUser],
    ["/auth/sessions", parseSessionList],
    ["/auth/2fa", parseTwoFactorStatus],
    ["/utilisateurs/me/profil", parseUtilisateurProfile],
    ["/utilisateurs/me/verification", parseUtilisateurVerification],
    ["/modules", parsePublicModules],
    ["/espaces", parseEspaceMemberships],
    ["/espaces/bootstrap", parseEspaceBootstrap],
    ["/espaces/contexte", parseEspaceContexte],
    ["/espaces/sous-domaine?nom=Wifi", parseSubdomainPreview],
    ["/espaces/position", parseEspacePosition],
    ["/espaces/lieux", parseLieux],
    ["/espaces/verification", parseEspaceVerification],
    ["/espaces/membres", parseEspaceMembers],
    ["/espaces/invitations", parseEspaceInvitations],
    ["/espaces/abonnement", parseEspaceSubscription],
    ["/espaces/utilisateurs-factures", parseBillingSummary],
    ["/espaces/credits", parseCreditBalance],
    ["/espaces/credits/mouvements", parseCreditEntries],
    ["/espaces/modules", parseEspaceModules],
    ["/espaces/integrations", parseModuleIntegrations],
    ["/espaces/permissions", parseEspacePermissions],
  ])("GET %s", async (path, parse) => {
    // Each row signs in anew and names workspace 1, even for the paths about the person alone.
    const data = await (await signIn("hanta")).call(`GET ${path}`, { espaceId: 1 });
    // Comparing the parsed data with the raw data catches more than a parser's refusal: a field
    // that the parser drops or converts makes the two differ.
    expect(parse(data)).toEqual(data);
  });
});

/** Goes through the first three steps of a registration; the result is what its last step sends. */
const prepareAccount = async ({ call }: Device, email: string) => {
  const draft = parseRegistrationDraft(await call("POST /auth/registration-drafts", { body: { email } }));
  const path = `/auth/registration-drafts/${draft.registrationDraftId}`;
  // The first six digits in a row in the latest e-mail to this address are taken as the code, so
  // the draft has to be requested before this.
  const code = lastEmailTo(email).match(/\d{6}/)?.[0];
  // A seventh digit makes the code wrong for certain, where a made-up one could be right by
  // chance. The right code must still work after this failed attempt.
  expect(await call(`POST ${path}/confirmation-email`, { body: { code: `${code}0` } })).toBe("400 invalidPayload");
  parseRegistrationDraft(await call(`POST ${path}/confirmation-email`, { body: { code } }));
  // Everybody who registers through here gets this same name and telephone number; only the e-mail
  // address tells them apart.
  parseRegistrationDraft(
    await call(`PATCH ${path}`, { body: { nom: "Rasoa", prenom: "Lova", telephone: "+261341200077" } }),
  );
  return { registrationDraftId: draft.registrationDraftId, motDePasse: "Un-mot-2-passe" };
};

const newEspace = {
  nom: "Épicerie Hanta",
  telephone: "+261341200077",
  fuseauHoraire: "Indian/Antananarivo",
  devise: "MGA",
  lieuPrincipal: {
    typeLieu: "siege_social",
    nom: "Atelier",
    code: null,
    adresse: "Lot II, Antananarivo",
    adresseLigne2: null,
    codePostal: null,
    villeId: null,
    ville: null,
    region: null,
    pays: "Madagascar",
    paysCode: "MG",
    latitude: -18.91,
    longitude: 47.52,
    fuseauHoraire: "Indian/Antananarivo",
    responsableNom: null,
    telephone: null,
    description: null,
  },
};

test("a new person registers, opens a workspace, and invites another new person", async () => {
  const lova = openDevice();
  const account = await prepareAccount(lova, "lova.rasoa@example.test");
  parseRegistrationResult(await lova.call("POST /auth/register", { body: account }), "data");

  const { espace } = parseEspaceContexte(await lova.call("POST /espaces", { body: newEspace }));
  const { espaceId } = espace;
  // The accent is gone from the subdomain and a number ends it. The address was sent only with the
  // main place, so the workspace must have taken it from there.
  expect(espace).toMatchObject({ sousDomaine: "epicerie-hanta-2", adresse: "Lot II, Antananarivo" });

  const form = new FormData();
  // The name says SVG and the blob announces no type, yet the picture must come back as image/png:
  // neither of the two may decide.
  form.append("logo", new Blob([png]), "logo.svg");
  const { logoUrl } = parseEspace(await lova.call("PUT /espaces/logo", { espaceId, body: form }));
  // A plain fetch without a token, since a logo is open to everybody.
  const picture = await fetch(`${platform.url}/image/${logoUrl}`);
  expect(picture.headers.get("content-type")).toBe("image/png");
  expect(Buffer.from(await picture.arrayBuffer())).toEqual(png);

  const invitation = { email: "fidy@example.test", role: "caissier" };
  parseEspaceInvitation(await lova.call("POST /espaces/invitations", { espaceId, body: invitation }));
  // Only the path of the link, up to the next white space, because `call` puts the platform's own
  // address before it.
  const link = lastEmailTo(invitation.email).match(/\/invitations\/\S+/)?.[0];
  // The sender is signed in, but under another address than the invited one. The refusal must
  // leave the invitation open, since it is accepted below.
  expect(await lova.call(`POST ${link}/accept`)).toBe("403 invitationEmailMismatch");

  const fidy = openDevice();
  const body = await prepareAccount(fidy, invitation.email);
  const { membre } = parseInvitationRegistration(await fidy.call(`POST ${link}/register-and-accept`, { body }));
  expect(membre).toMatchObject({ espaceId, role: "caissier", status: "active" });
  // An accepted invitation is final: even the person who accepted it can't reject it afterwards.
  expect(await fidy.call(`POST ${link}/reject`)).toBe("409 invitationTerminal");

  // The newest entry comes first, and the list must hold exactly these three. Both people are
  // called Lova Rasoa, so the name doesn't show which of them acted.
  expect(parseAuditEntries(await lova.call("GET /espaces/audit", { espaceId }))).toMatchObject([
    { action: "Invitation acceptée", actorDisplayName: "Lova Rasoa" },
    { action: "Invitation envoyée", actorDisplayName: "Lova Rasoa" },
    { action: "Profil modifié" },
  ]);
});

test("two-factor authentication is switched on, asked for, and switched off everywhere", async () => {
  const phone = await signIn("mamy");
  const { secret } = parseTotpSetup(await phone.call("POST /auth/2fa/totp/setup"));
  // The secret from the setup counts only once a code made from it has been confirmed.
  parseTwoFactorStatus(await phone.call("POST /auth/2fa/totp/confirm", { body: { code: totpCode(secret) } }));

  const desk = openDevice();
  const credentials = { email: "mamy@brevantil.test", motDePasse: demoPassword };
  const login = parseLoginResult(await desk.call("POST /auth/login", { body: credentials }));
  // False when the login asks for no second step, which makes the calls below fail.
  const challengeId = login.requiresTwoFactor && login.challenge.challengeId;
  // The password alone must not bring a session token.
  expect(desk.token).toBe("");
  // A wrong code doesn't use up the challenge: the next call succeeds with the same one.
  expect(await desk.call("POST /auth/login/2fa", { body: { challengeId, code: "12" } })).toBe(
    "401 twoFactorChallengeInvalid",
  );
  // Codes change with the clock, so the calls of this test may well send the same one several
  // times, and the platform has to accept it each time.
  parseSessionResult(await desk.call("POST /auth/login/2fa", { body: { challengeId, code: totpCode(secret) } }));

  await desk.call("DELETE /auth/2fa", { body: { ...credentials, code: totpCode(secret) } });
  // The phone took no part in switching it off, yet its session has ended too.
  expect(await phone.call("GET /auth/me")).toBe("401 authenticationRequired");
});

// A known e-mail address alone doesn't sign anybody in: it asks for the accounts to be linked.
// Facebook may give no address at all, hence the null.
test.each([
  ["google", "demo-google-credential", { status: "login", login: { requiresTwoFactor: false } }],
  ["google", "demo-google-two-factor", { status: "login", login: { requiresTwoFactor: true } }],
  ["google", "demo-google-known-email", { status: "requiresAccountLink" }],
  ["google", "demo-google-newcomer", { status: "requiresRegistration" }],
  ["facebook", "demo-facebook-linked", { status: "login" }],
  ["facebook", "demo-facebook-token", { status: "requiresRegistration", challenge: { email: null } }],
  ["google", "made-up", "401 invalidCredentials"],
])("signing in with %s and %s", async (provider, proof, expected) => {
  // The proof goes under both names, so that one body serves both providers.
  const body = { credential: proof, accessToken: proof };
  const answer = await openDevice().call(`POST /auth/${provider}`, { body });
  if (typeof expected === "string") expect(answer).toBe(expected);
  else expect(answer).toMatchObject(expected);
});

// This has to stay after the table above, which expects the same newcomer to have no account yet.
// Here the account is made and kept.
test("a Google newcomer gets an account, which opens by itself the next time", async () => {
  const device = openDevice();
  const body = { credential: "demo-google-newcomer" };
  const { challenge } = await device.call("POST /auth/google", { body });
  const form = { challengeId: challenge.challengeId, telephone: "+261341200088" };
  expect(await device.call("POST /auth/google/register", { body: form })).toMatchObject({ status: "login" });
  expect(await openDevice().call("POST /auth/google", { body })).toMatchObject({ status: "login" });
});

test("a forgotten password is replaced by the link of the e-mail, once", async () => {
  const device = openDevice();
  const email = "noro@brevantil.test";
  await device.call("POST /auth/password-reset/request", { body: { email } });
  // Everything after "token=" in the e-mail is taken as the token.
  const body = { token: lastEmailTo(email).split("token=")[1], newPassword: "Un-mot-2-passe" };
  expect(await device.call("POST /auth/password-reset/confirm", { body })).toEqual({ passwordChanged: true });
  // The same body again: the first use has spent the token.
  expect(await device.call("POST /auth/password-reset/confirm", { body })).toBe("400 invalidReference");
  parseLoginResult(await device.call("POST /auth/login", { body: { email, motDePasse: body.newPassword } }));
});

test("a session that has expired can be renewed, until it is ended", async () => {
  const device = await signIn("tiana");
  const { sessionId } = parseSessionUser(await device.call("GET /auth/me"));
  // The session is aged directly in the store, as no route is called for that. When it isn't
  // found, the id 0 makes `change` refuse, since ids start at 1.
  const { refreshSessionId } = platform.store(sessions).find({ sessionId }) ?? { refreshSessionId: 0 };
  platform.store(sessions).change(refreshSessionId, { expiration: "2020-01-01T00:00:00.000Z" });
  expect(await device.call("GET /auth/me")).toBe("401 sessionExpired");

  // Keeps the token from before the renewal, to show below that the renewal replaced it.
  const underWay = { ...openDevice(), token: device.token };
  const { session } = parseSessionResult(await device.call("POST /auth/refresh"));
  expect(parseSessionUser(await device.call("GET /auth/me")).expiration).toBe(session.expiration);
  expect(device.token).toMatch(/^[\w-]{64}$/);
  expect(device.token).not.toBe(underWay.token);

  // The logout empties the token of the device, so it is set aside here and put back, to prove
  // that the platform itself no longer accepts it.
  const endedToken = device.token;
  parseLoggedOut(await device.call("POST /auth/logout"));
  expect(device.token).toBe("");
  device.token = endedToken;
  expect(await device.call("GET /auth/me")).toBe("401 authenticationRequired");
  expect(await device.call("POST /auth/refresh")).toBe("401 sessionExpired");
});

// Each row meets one obstacle: no session, no membership, no workspace named, no right, or a value
// or id that isn't allowed. The empty body for the place leaves only its id to refuse, and a valid
// session doesn't help a request from a foreign origin.
test.each<[string, string, Call, string]>([
  ["nobody", "GET /espaces", {}, "401 authenticationRequired"],
  ["solo", "GET /espaces/bootstrap", { espaceId: 1 }, "403 espaceAccessDenied"],
  ["hanta", "GET /espaces/bootstrap", {}, "400 espaceContextRequired"],
  ["mamy", "GET /espaces/audit", { espaceId: 1 }, "403 permissionDenied"],
  ["hanta", "PATCH /espaces/membres/1", { espaceId: 1, body: { role: "admin" } }, "409 invalidState"],
  ["hanta", "PATCH /espaces/membres/2", { espaceId: 1, body: { role: "proprietaire" } }, "400 invalidPayload"],
  ["hanta", "PATCH /espaces/lieux/3", { espaceId: 1, body: {} }, "404 invalidReference"],
  ["hanta", "GET /auth/me", { origin: "https://elsewhere.test" }, "403 forbidden"],
  ["nobody", "GET /nowhere", {}, "404 routeNotFound"],
])("%s can't %s", async (name, route, call, refusal) =>
  expect(await (await signIn(name)).call(route, call)).toBe(refusal),
);

describe("the realtime channel", () => {
  // Sockets are closed after the last test of this group, before the platform itself closes.
  const open: Socket[] = [];
  const connect = (mobileSessionToken: string) => {
    // Without `forceNew` the client could share one connection between sockets to the same
    // address, and the devices would no longer be separate.
    const socket = io(platform.url, { transports: ["websocket"], auth: { mobileSessionToken }, forceNew: true });
    open.push(socket);
    return socket;
  };
  // An event that came before this call is lost, so it has to be called before the action that
  // causes the event, and awaited after it.
  const next = (socket: Socket, event: string) => new Promise((resolve) => socket.once(event, resolve));
  afterAll(() => {
    for (const socket of open) socket.disconnect();
  });

  test("lets in only signed-in people, into their own workspaces", async () => {
    const stranger = connect("");
    expect(await next(stranger, "connect_error")).toMatchObject({ message: "authenticationRequired" });
    const tiana = connect((await signIn("tiana")).token);
    expect(await tiana.emitWithAck("espace:change", { espaceId: 2 })).toEqual({ ok: true, espaceId: 2 });
    // A message without content gets a refusal as its answer; it must not go unanswered.
    expect(await tiana.emitWithAck("espace:change", null)).toEqual({ ok: false, errorCode: "espaceAccessDenied" });
  });

  test("closes on a device that its owner has signed out from another one", async () => {
    const lost = await signIn("hanta");
    const socket = connect(lost.token);
    await next(socket, "connect");
    const closed = next(socket, "disconnect");
    const { sessionId } = parseSessionUser(await lost.call("GET /auth/me"));
    const desk = await signIn("hanta");
    const { sessions: devices } = parseSessionList(await desk.call("GET /auth/sessions"));
    // The session id is what both devices can see; the list gives the other id, which the route
    // for ending a session takes.
    const device = devices.find((entry) => entry.sessionId === sessionId);
    await desk.call(`DELETE /auth/sessions/${device?.refreshSessionId}`);
    // The reason socket.io gives when the server closes the connection, as opposed to a network
    // fault.
    expect(await closed).toBe("io server disconnect");
    expect(await lost.call("GET /auth/me")).toBe("401 authenticationRequired");
  });

  test("tells who watches a person when they come, and when they have left", async () => {
    const hanta = connect((await signIn("hanta")).token);
    const noticed = next(hanta, "presence:initial");
    // Two subscriptions and one withdrawal leave one. The updates awaited below arrive only if the
    // platform counts them, instead of dropping the person at the first withdrawal.
    hanta.emit("presence:subscribe", { utilisateurIds: [5] });
    hanta.emit("presence:subscribe", { utilisateurIds: [5] });
    hanta.emit("presence:unsubscribe", { utilisateurIds: [5] });
    expect(await noticed).toMatchObject({ 5: { online: false, status: "lastSeen" } });

    // Listening starts before the person connects, or the update could slip by. As `once` takes a
    // single event, the departure needs a listener of its own.
    const arrival = next(hanta, "presence:update");
    const solo = connect((await signIn("solo")).token);
    solo.emit("presence:ping");
    expect(await arrival).toEqual({ utilisateurId: 5, online: true, status: "online", lastSeen: null });
    const departure = next(hanta, "presence:update");
    solo.disconnect();
    // The time of the last visit is null while the person is online and filled in once they have
    // left.
    expect(await departure).toMatchObject({ online: false, status: "lastSeen", lastSeen: expect.any(String) });
  });
});
