/*
 * Runs the workspace routes against a real test platform, over HTTP and the realtime channel. One
 * table checks that the client's parsers accept what the server sends, and another lists refusals.
 * The long test follows a newcomer from registration to an accepted invitation; its steps build on
 * one another, so their order matters. Refused calls come back as a string of status and code,
 * which the tests compare directly.
 */
import { demo } from "@platform/core/demo";
import {
  type Login,
  nextEvent,
  prepareAccount,
  startTestPlatform,
  type TestPlatform,
} from "@tests/helpers/platformClient";
import { beforeEach, expect, test } from "vitest";
import { parseRegistrationResult } from "@/core/records/account";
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
import { invitationRecords } from "./members/invitationRecords";

let platform: TestPlatform;
// A new platform for each test, so workspaces, invitations and audit entries made in one don't
// show up in another.
beforeEach(async () => {
  platform = await startTestPlatform();
});

/**
 * Empty when no email was sent, so a search in it finds nothing instead of throwing.
 */
const lastEmailTo = (address: string) => platform.outbox.lastTo(address)?.text ?? "";

/**
 * Just enough content for the platform to serve the upload as `image/png`.
 */
const png = Buffer.from("89504e470d0a1a0a", "hex");

test.each<[string, (data: unknown) => unknown]>([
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
])("the application reads GET %s", async (path, parse) => {
  const data = await platform.signIn("hanta").call(`GET ${path}`);
  // Equality after parsing shows that the parser neither drops nor alters a field: one that the
  // server sends and the schema strips would fail here.
  expect(parse(data)).toEqual(data);
});

/**
 * Bears the name of a demo workspace on purpose, to make their subdomains collide. The parent and
 * the person in charge are absent because the creation route sets both to null.
 */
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
  const lova = platform.openDevice();
  const account = await prepareAccount(platform, "lova.rasoa@example.test");
  parseRegistrationResult(await lova.call("POST /auth/register", account));

  const { espace } = parseEspaceContexte(await lova.call("POST /espaces", newEspace));
  const { espaceId } = espace;
  // Assigned once the id is known, so that the calls that follow from this device are made within
  // the new workspace.
  lova.espaceId = espaceId;
  // The demo workspace of the same name already has `epicerie-hanta`, hence the suffix. The
  // address is that of the main place.
  expect(espace).toMatchObject({ sousDomaine: "epicerie-hanta-2", adresse: "Lot II, Antananarivo" });

  const form = new FormData();
  // The file name says SVG while the bytes are PNG; the content type checked below must follow the
  // bytes.
  form.append("logo", new Blob([png]), "logo.svg");
  const { logoUrl } = parseEspace(await lova.call("PUT /espaces/logo", form));
  const picture = await fetch(`${platform.url}/image/${logoUrl}`);
  expect(picture.headers.get("content-type")).toBe("image/png");
  expect(Buffer.from(await picture.arrayBuffer())).toEqual(png);

  const colleague = await lova.connect();
  // Joins the room first, since `espace:updated` is sent to the workspace's room.
  await colleague.emitWithAck("espace:change", { espaceId });
  // Listening starts before the invitation is posted, or the event could arrive unnoticed and the
  // wait below would hang.
  const invited = nextEvent(colleague, "espace:updated");
  const invitation = { email: "fidy@example.test", role: "caissier" };
  parseEspaceInvitation(await lova.call("POST /espaces/invitations", invitation));
  await invited;
  const link = lastEmailTo(invitation.email).match(/\/invitations\/\S+/)?.[0];
  // Lova is signed in under another address than the one invited, so holding the link isn't
  // enough.
  expect(await lova.call(`POST ${link}/accept`)).toBe("403 invitationEmailMismatch");

  const fidy = platform.openDevice();
  const body = await prepareAccount(platform, invitation.email);
  const invitations = platform.own(espaceId)(invitationRecords);
  const { espaceInvitationId, expiration } = invitations.all()[0] ?? expect.fail("No invitation");
  // Moves the expiry into the past directly in the store, then puts the original back, so the same
  // link can be tried both expired and valid.
  invitations.change(espaceInvitationId, { expiration: "2026-01-01T00:00:00.000Z" });
  expect(await fidy.call(`POST ${link}/register-and-accept`, body)).toBe("409 invitationExpired");
  invitations.change(espaceInvitationId, { expiration });
  const { membre } = parseInvitationRegistration(await fidy.call(`POST ${link}/register-and-accept`, body));
  expect(membre).toMatchObject({ espaceId, role: "caissier", status: "active" });
  // Repeats the registration from a device without a session, varying only the password.
  const repeat = (motDePasse: string) =>
    platform.openDevice().call(`POST ${link}/register-and-accept`, { ...body, motDePasse });
  // A different password is treated as an attempt to register a taken address, while the right one
  // returns the same membership and an active session. Submitting the form twice is therefore
  // harmless.
  expect(await repeat("Un-autre-mot-2-passe")).toBe("409 emailAlreadyRegistered");
  expect(await repeat(body.motDePasse)).toMatchObject({ membre, registration: { sessionStatus: "active" } });
  // Once accepted, an invitation can't be rejected any more.
  expect(await fidy.call(`POST ${link}/reject`)).toBe("409 invitationTerminal");

  // Newest first. The array must match in length too, so the refused and repeated calls above must
  // have left no entry; the logo accounts for `Profil modifié`.
  expect(parseAuditEntries(await lova.call("GET /espaces/audit"))).toMatchObject([
    { action: "Invitation acceptée", actorDisplayName: "Lova Rasoa" },
    { action: "Invitation envoyée", actorDisplayName: "Lova Rasoa" },
    { action: "Profil modifié" },
  ]);
});

// Each row gives the login, the route, the workspace, the body and the expected refusal; a null
// workspace means that none is named. In the last row the place exists but belongs to the other
// workspace, and is reported as not found.
test.each<[Login, string, number | null, object | undefined, string]>([
  ["solo", "GET /espaces/bootstrap", demo.epicerie, undefined, "403 espaceAccessDenied"],
  ["hanta", "GET /espaces/bootstrap", null, undefined, "400 espaceContextRequired"],
  ["mamy", "GET /espaces/audit", demo.epicerie, undefined, "403 permissionDenied"],
  ["hanta", "PATCH /espaces/membres/1", demo.epicerie, { role: "admin" }, "409 invalidState"],
  ["hanta", "PATCH /espaces/membres/2", demo.epicerie, { role: "proprietaire" }, "400 invalidPayload"],
  ["hanta", `PATCH /espaces/lieux/${demo.salle}`, demo.epicerie, {}, "404 invalidReference"],
])("%s can't %s", async (login, route, espaceId, body, refusal) =>
  expect(await platform.signIn(login, espaceId).call(route, body)).toBe(refusal),
);

test("the realtime channel lets in only signed-in people, into their own workspaces", async () => {
  await expect(platform.openDevice().connect()).rejects.toMatchObject({ message: "authenticationRequired" });
  const tiana = await platform.signIn("tiana").connect();
  expect(await tiana.emitWithAck("espace:change", { espaceId: demo.cafe })).toEqual({ ok: true, espaceId: demo.cafe });
  // A refusal reaches the client as an acknowledgement with an error code, even for a null
  // payload.
  expect(await tiana.emitWithAck("espace:change", null)).toEqual({ ok: false, errorCode: "espaceAccessDenied" });
});
