import { membres } from "@platform/core/accounts";
import { type Platform, startPlatform } from "@platform/core/server";
import { io } from "socket.io-client";
import { afterAll, beforeAll, expect, test } from "vitest";
import { lieuFormOf } from "@/workspace/administration/places/lieuForm";
import { demoPassword } from "../account/people.demo";
import { lieuRecords } from "./lieux";

let platform: Platform;
beforeAll(async () => {
  platform = await startPlatform({ port: 0, dataFile: ":memory:" });
});
afterAll(() => platform.close());

const ask = async (route: string, token: string, body?: object) => {
  const [method, path] = route.split(" ");
  const response = await fetch(`${platform.url}${path}`, {
    method,
    headers: { authorization: `Bearer ${token}`, "x-espace-id": "1", "content-type": "application/json" },
    body: body && JSON.stringify(body),
  });
  const { data, error } = await response.json();
  return { token: response.headers.get("x-brevantil-session") ?? "", answer: error?.code ?? data };
};
const signIn = async (name: string) =>
  (await ask("POST /auth/login", "", { email: `${name}@brevantil.test`, motDePasse: demoPassword })).token;
/** What the platform answers a member of "Épicerie Hanta", or the code of its refusal. */
const call = async (name: string, route: string, body?: object) => (await ask(route, await signIn(name), body)).answer;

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
  "GET /espaces/integrations",
  "PATCH /espaces/integrations/crmToSales",
  "GET /espaces/mcp",
  "PUT /espaces/mcp",
  "DELETE /espaces/mcp/connections/1",
  "GET /espaces/audit",
])("an employee can't %s", async (route) => {
  const body = route.startsWith("GET") ? undefined : {};
  expect(await call("mamy", route, body)).toBe("permissionDenied");
});

test("the last active owner stays, until somebody active takes over", async () => {
  const transfer = { nouveauProprietaireUtilisateurId: 3, conserverPropriete: false };
  await call("hanta", "PATCH /espaces/membres/3", { status: "suspended" });
  expect(await call("hanta", "POST /espaces/propriete/transfert", transfer)).toBe("lastActiveOwnerRequired");
  expect(platform.store(membres).get(3)).toMatchObject({ role: "employe", status: "suspended" });
  await call("hanta", "PATCH /espaces/membres/3", { status: "active" });
  expect(await call("hanta", "POST /espaces/propriete/transfert", transfer)).toMatchObject({
    membre: { utilisateurId: 1, role: "admin" },
  });
  await call("mamy", "POST /espaces/propriete/transfert", { ...transfer, nouveauProprietaireUtilisateurId: 1 });
});

test("a currency in which something was counted stays; the rest of the profile can change", async () => {
  const profile = { nom: "Épicerie Soa", telephone: "+261202210045", devise: "EUR", lieuPrincipalId: 2 };
  expect(await call("hanta", "PATCH /espaces", profile)).toBe("espaceCurrencyInUse");
  expect(await call("hanta", "PATCH /espaces", { ...profile, devise: "MGA" })).toMatchObject({
    nom: "Épicerie Soa",
    adresse: "Route des Hydrocarbures, Ankorondrano",
  });
});

test("a place stands in no place that stands in it", async () => {
  const shop = lieuFormOf(platform.store(lieuRecords).get(1) ?? expect.fail());
  const depot = await call("hanta", "POST /espaces/lieux", { ...shop, nom: "Réserve", parentId: 1 });
  expect(await call("hanta", "PATCH /espaces/lieux/1", { ...shop, parentId: depot.id })).toBe("invalidPayload");
  expect(await call("hanta", "PATCH /espaces/lieux/1", { ...shop, parentId: 2 })).toMatchObject({ parentId: 2 });
});

test("a person hears at once that their role has changed", async () => {
  const socket = io(platform.url, {
    transports: ["websocket"],
    auth: { mobileSessionToken: await signIn("tiana") },
    forceNew: true,
  });
  await new Promise<void>((resolve) => socket.once("connect", resolve));
  const heard = new Promise((resolve) => socket.once("session:update", resolve));
  await call("hanta", "PATCH /espaces/membres/2", { role: "gerant" });
  expect(await heard).toEqual({ utilisateurId: 2 });
  expect(await call("tiana", "GET /espaces/membres")).toHaveLength(4);
  socket.disconnect();
});
