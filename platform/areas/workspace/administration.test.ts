/*
 * Checks the rules of workspace administration through the routes that the screens call: who may
 * act, which owner must stay, and what a change of role or status takes away. Each test works on
 * its own freshly started demo platform and signs in as one of the demo people. Refusals come back
 * as a text of status and code, successes as the answer's body, so both are compared directly.
 * Where the rule concerns live events, the test also opens a socket connection.
 */
import { membres } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import { type Login, nextEvent, startTestPlatform, type TestPlatform } from "@tests/helpers/platformClient";
import { beforeEach, expect, test, vi } from "vitest";
import { emptyLieuForm, lieuFormOf } from "@/workspace/administration/places/lieuForm";
import { lieuRecords } from "./lieux";

let platform: TestPlatform;
// Tests suspend members and hand over ownership, so a shared platform would make one depend on
// another.
beforeEach(async () => {
  platform = await startTestPlatform();
});

const call = (login: Login, route: string, body?: object) => platform.signIn(login).call(route, body);

test.each([
  "PATCH /espaces",
  "PUT /espaces/logo",
  "DELETE /espaces/logo",
  "PUT /espaces/cover",
  "DELETE /espaces/cover",
  "GET /espaces/verification",
  "POST /espaces/verification/documents",
  "GET /espaces/membres",
  "PATCH /espaces/membres/2",
  "GET /espaces/invitations",
  "POST /espaces/invitations",
  "DELETE /espaces/invitations/1",
  "POST /espaces/propriete/transfert",
  "POST /espaces/lieux",
  "PATCH /espaces/lieux/1",
  "DELETE /espaces/lieux/2",
  "GET /espaces/modules",
  "PATCH /espaces/modules/crm",
  "PATCH /espaces/integrations/crmToSales",
  "GET /espaces/mcp",
  "PUT /espaces/mcp",
  "DELETE /espaces/mcp/connections/1",
  "GET /espaces/audit",
])("an employee can't %s", async (route) => {
  // The empty body isn't meant to be valid: the expected answer is 403, whatever the payload
  // lacks.
  const body = route.startsWith("GET") ? undefined : {};
  expect(await call("mamy", route, body)).toBe("403 permissionDenied");
});

test("the last active owner stays, until somebody active takes over", async () => {
  const transfer = { nouveauProprietaireUtilisateurId: demo.mamy, conserverPropriete: false };
  // Member 3 is Mamy, the intended successor. While suspended, he can't be the active owner that
  // the workspace needs.
  await call("hanta", "PATCH /espaces/membres/3", { status: "suspended" });
  expect(await call("hanta", "POST /espaces/propriete/transfert", transfer)).toBe("409 lastActiveOwnerRequired");
  // The refused transfer has changed nothing: he is neither promoted nor reactivated.
  expect(platform.own()(membres).get(3)).toMatchObject({ role: "employe", status: "suspended" });
  expect(await call("mamy", "GET /espaces/bootstrap")).toBe("403 espaceAccessDenied");
  await call("hanta", "PATCH /espaces/membres/3", { status: "active" });
  // Once he is active the same request passes, and Hanta, who doesn't keep the ownership, becomes
  // an admin.
  expect(await call("hanta", "POST /espaces/propriete/transfert", transfer)).toMatchObject({
    membre: { utilisateurId: demo.hanta, role: "admin" },
  });
});

test("the invitations of who may no longer invite stay revoked, also once they may again", async () => {
  const invitation = { email: "solo@brevantil.test", role: "admin" };
  await call("noro", "POST /espaces/invitations", invitation);
  // The link is taken from the mail sent, as the invited person would find it.
  const link = platform.outbox.lastTo(invitation.email)?.text.match(/\/invitations\/\S+/)?.[0];
  await call("hanta", "PATCH /espaces/membres/4", { role: "employe" });
  // The right to invite is back, but the invitation sent before it was lost must stay dead.
  await call("hanta", "PATCH /espaces/membres/4", { role: "admin" });
  expect(await call("solo", `POST ${link}/accept`)).toBe("409 invitationTerminal");
  // A revoked invitation doesn't stand in the way of a new one to the same address.
  expect(await call("hanta", "POST /espaces/invitations", invitation)).toMatchObject({ status: "pending" });
});

test("nobody is invited without end", async () => {
  const hanta = platform.signIn("hanta");
  const invite = () => hanta.call("POST /espaces/invitations", { email: "fidy@example.test", role: "caissier" });
  // Each invitation is deleted at once, so the limit can't be escaped by clearing the pending
  // ones: after 100 sent, the next is refused.
  for (let sent = 0; sent < 100; sent++) {
    const { espaceInvitationId } = await invite();
    await hanta.call(`DELETE /espaces/invitations/${espaceInvitationId}`);
  }
  expect(await invite()).toBe("429 rateLimitExceeded");
});

test("a currency in which something was counted stays; the rest of the profile can change", async () => {
  const profile = { nom: "Épicerie Soa", telephone: "+261202210045", devise: "EUR", lieuPrincipalId: demo.entrepot };
  expect(await call("hanta", "PATCH /espaces", profile)).toBe("409 espaceCurrencyInUse");
  // With the currency left at MGA the same profile passes, and the address follows the new main
  // place.
  expect(await call("hanta", "PATCH /espaces", { ...profile, devise: "MGA" })).toMatchObject({
    nom: "Épicerie Soa",
    adresse: "Route des Hydrocarbures, Ankorondrano",
  });
});

test("a place stands in no place that stands in it", async () => {
  const shop = lieuFormOf(platform.own()(lieuRecords).require(demo.boutique));
  const depot = await call("hanta", "POST /espaces/lieux", { ...shop, nom: "Réserve", parentId: 1 });
  // The new place stands in place 1, so putting place 1 in it would close a circle. Place 2 is
  // accepted below because it makes none.
  expect(await call("hanta", "PATCH /espaces/lieux/1", { ...shop, parentId: depot.id })).toBe("400 invalidPayload");
  expect(await call("hanta", "PATCH /espaces/lieux/1", { ...shop, parentId: 2 })).toMatchObject({ parentId: 2 });
});

test("a place without an address doesn't take the workspace's own away", async () => {
  const truck = { ...emptyLieuForm, nom: "Camion" };
  // The main place gives the workspace its address, so one without an address is refused as main.
  // As an ordinary place it is accepted below.
  expect(await call("hanta", "POST /espaces/lieux", { ...truck, principal: true })).toBe("400 invalidPayload");
  expect(await call("hanta", "GET /espaces/contexte")).toMatchObject({ espace: { adresse: "Lot II M 45, Analakely" } });
  expect(await call("hanta", "POST /espaces/lieux", truck)).toMatchObject({ principal: false });
});

test("a person hears at once that their role has changed, and the history says whose it was", async () => {
  // Listening starts before the change; started after it, the event could already have gone by.
  const heard = nextEvent(await platform.signIn("tiana").connect(), "session:update");
  await call("hanta", "PATCH /espaces/membres/2", { role: "gerant" });
  expect(await heard).toEqual({ utilisateurId: demo.tiana });
  // Tiana's new role counts in her very next request: an employee is refused this list.
  expect(await call("tiana", "GET /espaces/membres")).toHaveLength(4);
  const [lastAction] = await call("hanta", "GET /espaces/audit");
  expect(lastAction.metadata).toEqual({ email: "tiana@brevantil.test" });
});

test("the person in charge of a place is an active member when they are chosen", async () => {
  const shop = lieuFormOf(platform.own()(lieuRecords).require(demo.boutique));
  const putInCharge = (route: string, responsableUtilisateurId: number) =>
    call("hanta", route, { ...shop, responsableUtilisateurId });
  const change = `PATCH /espaces/lieux/${demo.boutique}`;
  // Solo is refused both for a new place and for an existing one.
  for (const route of ["POST /espaces/lieux", change])
    expect(await putInCharge(route, demo.solo)).toBe("400 invalidPayload");
  expect(await putInCharge(change, demo.mamy)).toMatchObject({ responsableUtilisateurId: demo.mamy });
  await call("hanta", "PATCH /espaces/membres/3", { status: "suspended" });
  // Mamy was already in charge, so the place can still be saved with him while he is suspended.
  // Choosing him for a new place is refused.
  expect(await putInCharge(change, demo.mamy)).toMatchObject({ responsableUtilisateurId: demo.mamy });
  expect(await putInCharge("POST /espaces/lieux", demo.mamy)).toBe("400 invalidPayload");
});

test("a changed assistant policy leaves the connections listed, as inactive", async () => {
  const { policy } = await call("hanta", "GET /espaces/mcp");
  expect(await call("hanta", "PUT /espaces/mcp", { ...policy, maxGrantDays: 7 })).toEqual({ revoked: 1 });
  // The first change already revoked the only connection, so the second finds none left to revoke.
  expect(await call("hanta", "PUT /espaces/mcp", { ...policy, maxGrantDays: 8 })).toEqual({ revoked: 0 });
  expect(await call("hanta", "GET /espaces/mcp")).toMatchObject({
    policy: { maxGrantDays: 8 },
    connections: [{ active: false }],
  });
  expect(await call("hanta", "GET /account/mcp/connections")).toMatchObject([{ hasActiveToken: false }]);
});

test("who has left the workspace leaves no valid connection of their assistant behind", async () => {
  const successor = { nouveauProprietaireUtilisateurId: demo.noro, conserverPropriete: false };
  // The ownership goes first, because the last active owner can't be removed. The next check shows
  // that the transfer alone leaves the connection active.
  await call("hanta", "POST /espaces/propriete/transfert", successor);
  expect(await call("noro", "GET /espaces/mcp")).toMatchObject({ connections: [{ active: true }] });
  await call("noro", "PATCH /espaces/membres/1", { status: "removed" });
  expect(await call("noro", "GET /espaces/mcp")).toMatchObject({ connections: [{ active: false }] });
  expect(await call("hanta", "GET /account/mcp/connections")).toMatchObject([{ hasActiveToken: false }]);
});

test("who was removed hears nothing more of a conversation that was open", async () => {
  const tiana = await platform.signIn("tiana").connect();
  const heard = vi.fn();
  tiana.on("message:new", heard);
  tiana.emit("conversations:join", [3]);
  await tiana.emitWithAck("espace:change", { espaceId: demo.epicerie });
  const write = (content: string) => call("hanta", "POST /api/messages/communications/espace/3", { content });
  const first = nextEvent(tiana, "message:new");
  await write("Bonjour");
  // Waiting for the first message proves that the socket was receiving before the removal;
  // otherwise the silence afterwards would prove nothing.
  await first;
  await call("hanta", "PATCH /espaces/membres/2", { status: "removed" });
  await write("Entre nous");
  // This round trip gives a message sent by mistake the time to arrive before the calls are
  // counted.
  await tiana.emitWithAck("espace:leave");
  expect(heard).toHaveBeenCalledTimes(1);
});
