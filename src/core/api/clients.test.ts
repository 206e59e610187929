/*
 * Checks the clients that modules and public pages call: what the public client refuses, how a
 * payment is followed, and when a request tied to a workspace ends. The workspace tests share the
 * one active id of `./activeEspace`, so each sets or clears it before relying on it.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { expect, test } from "vitest";
import {
  activeEspaceFetch,
  activeEspaceRequest,
  clearActiveEspaceId,
  isActiveEspace,
  setActiveEspaceId,
} from "./activeEspace";
import { abortEspaceRequests, espaceClient } from "./espaceClient";
import { publicClient } from "./publicClient";

const get = { method: "GET" };
const post = { method: "POST" };
/**
 * 43 characters are accepted; the table below adds one more, and the resulting 44 are refused.
 */
const token = "a".repeat(43);

// Routes that create a session have their own method, and each method refuses the other's routes.
// The match covers the whole path, so `/auth/login?x=1` doesn't count as the login route. The
// reference `..` is refused because encoding leaves dots as they are, and an address would resolve
// them as a step up.
test.each<[string, () => Promise<unknown>, string]>([
  ["request", () => publicClient.request("/auth/login", post), "Cette route doit utiliser requestSessionCreation."],
  [
    "request",
    () => publicClient.request("/invitations/abc/register-and-accept", post),
    "Cette route doit utiliser requestSessionCreation.",
  ],
  [
    "requestSessionCreation",
    () => publicClient.requestSessionCreation("/auth/login", get),
    "Une création de session publique doit utiliser la méthode POST.",
  ],
  [
    "requestSessionCreation",
    () => publicClient.requestSessionCreation("/auth/login?x=1", post),
    "La route demandée ne crée pas de session publique.",
  ],
  ["requestPaymentTracking", () => publicClient.requestPaymentTracking("..", token), "La référence de suivi PAPI"],
  [
    "requestPaymentTracking",
    () => publicClient.requestPaymentTracking("P-1", `${token}b`),
    "Le jeton de suivi PAPI est invalide.",
  ],
])("the public client's %s refuses what is not its own", async (_name, request, message) => {
  const requests = stubPlatform(() => success(1));
  await expect(request()).rejects.toThrow(message);
  expect(requests).toHaveLength(0);
});

// The slash in `P/1 é` becomes `%2F`, so it can't open a second segment; the space becomes `%20`
// and the accent `%C3%A9`.
test("a payment is followed without cookies, its reference one segment of the path", async () => {
  const requests = stubPlatform(() => success("paid"));
  expect(await publicClient.requestPaymentTracking("P/1 é", token)).toBe("paid");
  expect(requests.map(pathOf)).toEqual(["/paiements/papi/suivi/P%2F1%20%C3%A9"]);
  expect(requests[0]?.credentials).toBe("omit");
  expect(requests[0]?.headers.get("x-payment-tracking-token")).toBe(token);
});

test("a change of workspace ends its requests and lets files arrive", async () => {
  const answers: (() => void)[] = [];
  // Holds back each answer until the test releases it, so the workspace can change while both
  // requests are under way.
  stubPlatform(() => new Promise((resolve) => answers.push(() => resolve(success("late")))));
  setActiveEspaceId(12);
  const request = activeEspaceRequest("/api/crm/contacts", get);
  const file = activeEspaceFetch("/api/crm/export", get);
  // Waits until both requests have reached the platform; ending them earlier wouldn't test
  // requests under way.
  await expect.poll(() => answers.length).toBe(2);
  abortEspaceRequests();
  clearActiveEspaceId();
  // The answers arrive after the change: the JSON request must stay rejected despite its late
  // success, while the file still gets through.
  for (const answer of answers) answer();
  await expect(request).rejects.toMatchObject({
    name: "AbortError",
    message: "La requête a été annulée pendant le changement d’espace.",
  });
  expect((await file).ok).toBe(true);
});

test("a caller's own signal ends its request with its reason", async () => {
  // The platform never answers, so only the caller's signal can settle the request.
  stubPlatform(() => new Promise(() => {}));
  const left = new AbortController();
  const request = espaceClient(12).request("/espaces/lieux", { ...get, signal: left.signal });
  left.abort(new Error("La page est partie."));
  await expect(request).rejects.toThrow("La page est partie.");
});

test("without an active workspace a module can't be called", async () => {
  clearActiveEspaceId();
  await expect(activeEspaceRequest("/api/crm/contacts", get)).rejects.toThrow(
    "Le contexte espace actif est obligatoire",
  );
  expect(isActiveEspace(12)).toBe(false);
  // An impossible id throws instead of giving false, even with no active workspace.
  expect(() => isActiveEspace(0)).toThrow("espaceId doit être un entier positif.");
});
