/*
 * Checks the request functions of `./apiClient` against a stubbed platform: the shape an answer
 * must have, the renewal of an expired session, the paths and options refused before sending, and
 * the report of a cut or foreign answer. The handler given to `stubPlatform` answers each request,
 * and the list it returns holds the requests received, so tests can check the outcome as well as
 * how many were sent. Uploads use `XMLHttpRequest` instead, which `stubUpload` replaces.
 */
import { json, pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { beforeEach, describe, expect, test, vi } from "vitest";
import {
  authenticatedEspaceBlob,
  authenticatedEspaceFetch,
  authenticatedEspaceUpload,
  authenticatedFetch,
  requestEspaceJson,
  requestJson,
  requestPublicJson,
} from "./apiClient";
import { authSessionRefreshEvent, readSessionRefreshEvent } from "./transport/sessionRenewal";

const get = { method: "GET" };
const session = {
  sessionId: "s2",
  utilisateurId: 7,
  email: "hanta@example.test",
  accountType: "customer",
  statut: "active",
  systemRoles: [],
  photo: null,
  expiration: "2027-01-01T00:00:00Z",
};

beforeEach(() => {
  // A fresh target for each test, so a listener added to `window` by one test hears nothing from
  // the next.
  vi.stubGlobal("window", new EventTarget());
});

describe("an answer", () => {
  const error = { code: "conflict", message: "Déjà pris.", details: null, fieldErrors: {}, requestId: "r1" };

  test("gives its data, null included", async () => {
    stubPlatform(() => success(null));
    expect(await requestJson("/espaces", "include", get)).toBeNull();
  });

  test("that refuses tells everything the platform said", async () => {
    const fieldErrors = { nom: ["Ce nom existe."] };
    stubPlatform(() => json(409, { error: { ...error, fieldErrors } }));
    await expect(requestJson("/espaces", "include", get)).rejects.toMatchObject({
      name: "ApiHttpError",
      status: 409,
      code: "conflict",
      message: "Déjà pris.",
      fieldErrors,
    });
  });

  const brokenSuccess = "La réponse API de succès ne respecte pas le contrat.";
  const brokenError = "La réponse API d’erreur ne respecte pas le contrat.";
  // The first two rows arrive with status 200 and still fail, since `ok` must be the boolean true
  // and no further key is allowed. The last row is plain text, so its content type is refused
  // before its 404 could be read as an error.
  test.each([
    ["has a third key", json(200, { ok: true, data: 1, extra: 2 }), brokenSuccess],
    ["says ok in a text", json(200, { ok: "true", data: 1 }), brokenSuccess],
    ["has an unknown error code", json(409, { error: { ...error, code: "oops" } }), brokenError],
    ["has a field error outside a list", json(409, { error: { ...error, fieldErrors: { nom: "Non" } } }), brokenError],
    ["is a page", new Response("<p>", { status: 404 }), "La réponse API doit utiliser application/json."],
  ])("that %s breaks the contract", async (_name, answer, message) => {
    stubPlatform(() => answer);
    await expect(requestJson("/espaces", "include", get)).rejects.toMatchObject({
      name: "ApiProtocolError",
      status: answer.status,
      message: expect.stringContaining(message),
    });
  });

  // The bytes are given as a `Uint8Array` because a `Response` made from a string gets a text
  // content type by itself, and the first row needs none. The second row declares a type, so only
  // its size of 0 can refuse it.
  test.each([
    ["no type", new Response(new Uint8Array([1])), "La réponse binaire API doit déclarer son type de contenu."],
    ["no content", new Response("", { headers: { "content-type": "image/png" } }), "La réponse binaire API est vide."],
    ["an error", refusal(404, "invalidReference", "Ce fichier n’existe pas."), "Ce fichier n’existe pas."],
  ])("is no file when it has %s", async (_name, answer, message) => {
    stubPlatform(() => answer);
    await expect(authenticatedEspaceBlob("/api/ocr/1", 12, get)).rejects.toThrow(message);
  });
});

describe("an expired session", () => {
  /** Refuses every path until the session is renewed, or for ever. */
  const stubExpiredSession = (renewal: () => Response, { remainsExpired = false } = {}) => {
    let isRenewed = false;
    return stubPlatform((request) => {
      if (pathOf(request) === "/auth/refresh") {
        const answer = renewal();
        // Only a successful renewal lifts the refusals; a failed one leaves each later request
        // answered with 401.
        isRenewed = answer.ok;
        return answer;
      }
      // The data is the request's own path, so a test can tell which answer reached which caller.
      return isRenewed && !remainsExpired ? success(pathOf(request)) : refusal(401, "sessionExpired", "Expirée.");
    });
  };

  // Both requests are refused, one renewal serves the two, and both are sent again: 2 + 1 + 2 = 5.
  // A renewal for each would make 6.
  test("is renewed once for the requests that meet it together, and each is sent again", async () => {
    const requests = stubExpiredSession(() => success({ session }));
    const expirations: string[] = [];
    window.addEventListener(authSessionRefreshEvent, (event) => expirations.push(readSessionRefreshEvent(event)));
    const answers = await Promise.all([
      requestJson("/espaces", "include", get),
      requestEspaceJson("/api/crm/contacts", 12, { method: "POST", body: "{}" }),
    ]);
    expect(answers).toEqual(["/espaces", "/api/crm/contacts"]);
    expect(requests).toHaveLength(5);
    // The body must survive the first sending: the repeated POST still carries its `{}`.
    expect(await requests.at(-1)?.text()).toBe("{}");
    expect(expirations).toEqual([session.expiration]);
  });

  test("that expires again at once is told, not renewed for ever", async () => {
    const requests = stubExpiredSession(() => success({ session }), { remainsExpired: true });
    await expect(requestJson("/espaces", "include", get)).rejects.toMatchObject({ code: "sessionExpired" });
    // The first sending, one renewal and one repeat make 3; the second refusal goes to the caller
    // instead of starting another renewal.
    expect(requests).toHaveLength(3);
  });

  // A renewal answered with 401 means that the session is over, so the caller gets the refusal of
  // its own request, with the message "Expirée.", and not that of the renewal.
  test("that is over gives the first refusal, its body still to be read", async () => {
    const requests = stubExpiredSession(() => refusal(401, "sessionExpired"));
    await expect(requestJson("/espaces", "include", get)).rejects.toMatchObject({ status: 401, message: "Expirée." });
    // The refusal has already been read once to find its code. `json()` works here only because
    // that reading used a clone.
    const answer = await authenticatedFetch("/espaces", get);
    expect(await answer.json()).toMatchObject({ error: { message: "Expirée." } });
    // Each of the two calls sends its request and one renewal, without a repeat: 2 × 2 = 4.
    expect(requests).toHaveLength(4);
  });

  // Unlike a 401, these renewals don't settle whether the session is over, so the caller is told
  // of the failed renewal instead of its own refusal. The last row succeeds with status 200, but
  // its expiration isn't a date.
  test.each([
    ["the platform's sentence", () => refusal(500, "internalError", "En panne."), "En panne."],
    ["its status", () => json(502, {}), "Le renouvellement de session a échoué (502)."],
    ["a broken session", () => success({ session: { ...session, expiration: "demain" } }), "une session invalide."],
  ])("whose renewal fails is told with %s", async (_name, renewal, message) => {
    stubExpiredSession(renewal);
    await expect(requestJson("/espaces", "include", get)).rejects.toThrow(message);
  });

  // Renewal needs both the right code and the right path: the login route is left out even when it
  // answers `sessionExpired`, and another 401 code doesn't start one elsewhere.
  test.each([
    ["/auth/login", "sessionExpired"],
    ["/espaces", "authenticationRequired"],
  ] as const)("is not renewed for %s answered %s", async (path, code) => {
    const requests = stubPlatform(() => refusal(401, code));
    await expect(requestJson(path, "include", get)).rejects.toMatchObject({ code });
    expect(requests).toHaveLength(1);
  });
});

// A null message marks a path that must pass. The two `/api/mediatheques` rows are exceptions to
// the refusal of module routes, and `/api/crm?limit=1` shows that a query doesn't hide the
// module's name.
test.each([
  ["espaces", "Le chemin API doit commencer par /."],
  ["//example.test/espaces", "Le chemin API ne peut pas être une URL absolue."],
  ["/crm/contacts", "La route module /crm/contacts doit être appelée exclusivement via espaceClient."],
  ["/api/crm?limit=1", "La route module /api/crm?limit=1 doit être appelée exclusivement via espaceClient."],
  ["/api/mediatheques/client/1", null],
  ["/api/mediatheques/messenger/associate", null],
  ["/espaces/modules", null],
])("the user's own path %s is refused with: %s", async (path, message) => {
  const requests = stubPlatform(() => success(1));
  const answer = requestJson(path, "include", get);
  if (message) await expect(answer).rejects.toThrow(message);
  else await expect(answer).resolves.toBe(1);
  // A refused path must fail before sending, so the platform receives 0 requests; an accepted one
  // gives exactly 1.
  expect(requests).toHaveLength(message ? 0 : 1);
});

// Each row is a function, so that the request starts inside its own test, after the platform is
// stubbed. The header row is written in capitals because header names ignore case and the refusal
// must too.
test.each<[string, () => Promise<unknown>, string]>([
  [
    "a workspace of the caller's",
    () => requestEspaceJson("/espaces", 12, { headers: { "X-ESPACE-ID": "13" } }),
    "x-espace-id est géré exclusivement par le client espace.",
  ],
  ["no real workspace", () => requestEspaceJson("/espaces", 0, get), "espaceId doit être un entier positif."],
  ["credentials", () => requestPublicJson("/modules", { credentials: "include" }), "le client API public."],
  [
    "another host",
    () => authenticatedFetch("https://example.test/espaces", get),
    "Une requête authentifiée ne peut cibler qu’une URL de l’API.",
  ],
  ["a fragment", () => authenticatedFetch("/espaces#2", get), "Une requête API ne peut pas contenir de fragment URL."],
])("a request with %s never leaves", async (_name, request, message) => {
  const requests = stubPlatform(() => success(1));
  await expect(request()).rejects.toThrow(message);
  expect(requests).toHaveLength(0);
});

test("an API below a path takes its own addresses only", async () => {
  // The base address has a path and a final slash. A full address below `/v1/` is accepted and
  // keeps its query, while `/v2/x` on the same host is refused.
  vi.stubEnv("NEXT_PUBLIC_API_URL", "https://api.example.test/v1/");
  const requests = stubPlatform(() => success(1));
  await authenticatedEspaceFetch("https://api.example.test/v1/api/crm/1?x=2", 12, get);
  expect(requests[0]).toMatchObject({ url: "https://api.example.test/v1/api/crm/1?x=2", credentials: "include" });
  expect(requests[0]?.headers.get("x-espace-id")).toBe("12");
  await expect(authenticatedFetch("https://api.example.test/v2/x", get)).rejects.toThrow("le chemin de base de l’API.");
  // Later tests need the usual base address again.
  vi.unstubAllEnvs();
});

// `/authors` begins with the same letters as `/auth` but isn't below it, so it must stay without
// the prefix. A plain text comparison with `/auth` would move it too.
test("only the sign-in routes stand behind the authentication prefix", async () => {
  vi.stubEnv("NEXT_PUBLIC_AUTH_API_PREFIX", "/comptes/v2");
  const requests = stubPlatform(() => success(1));
  await authenticatedFetch("/auth/sessions", get);
  await requestJson("/authors", "include", get);
  expect(requests.map(pathOf)).toEqual(["/comptes/v2/auth/sessions", "/authors"]);
  // This prefix lacks its first slash and ends with one, and it stops even a request to
  // `/espaces`, which wouldn't carry it.
  vi.stubEnv("NEXT_PUBLIC_AUTH_API_PREFIX", "comptes/");
  await expect(requestJson("/espaces", "include", get)).rejects.toThrow("doit être un préfixe absolu canonique.");
  vi.unstubAllEnvs();
});

/**
 * The three ways to write in a workspace, shared by the tests below. `upload` is declared after
 * this table, which works because the functions read it only when a test calls them.
 */
const writes: [string, () => Promise<unknown>][] = [
  ["a JSON request", () => requestEspaceJson("/api/crm/contacts", 12, { method: "POST" })],
  ["a raw request", () => authenticatedEspaceFetch("/api/wifi/sites", 12, { method: "PUT" })],
  ["an upload", () => authenticatedEspaceUpload("/api/ocr/jobs", 12, upload)],
];
const upload = { method: "POST", headers: {}, body: "", onUploadProgress: null };

const stubUpload = (status: number, contentType: string, responseText: string) =>
  vi.stubGlobal(
    "XMLHttpRequest",
    class {
      /**
       * The right-hand names are the parameters of `stubUpload`: a class field isn't in scope as a
       * bare name in its own initializer.
       */
      status = status;
      responseText = responseText;
      onload = () => {};
      open() {}
      setRequestHeader() {}
      getResponseHeader = () => contentType;
      /**
       * Answers at once, within `send`, so the code under test must have put its own `onload` in
       * place before sending.
       */
      send = () => this.onload();
    },
  );

// A gateway's page doesn't tell whether the platform handled the write before the answer was lost,
// so the error carries `mayBeSaved: true` instead of a plain refusal. The first two writes meet
// the 504, the upload meets the 502.
test.each(writes)("%s that a gateway answers with its own page may be saved", async (_name, write) => {
  stubPlatform(() => new Response("<html>", { status: 504, headers: { "content-type": "text/html" } }));
  stubUpload(502, "text/html", "<html>");
  await expect(write()).rejects.toMatchObject({ name: "ApiNetworkError", mayBeSaved: true });
});

describe("an answer of which half arrives", () => {
  // Cut inside a text, so it can't be parsed as JSON although the status and content type are
  // those of a success.
  const half = '{"ok":true,"data":{"nom":"Riz';
  const type = "application/json";
  /** The connection drops after it, or a gateway passes it on as if it were whole. */
  const stubHalf = (isDropped: boolean) =>
    stubPlatform(() => {
      const body = new ReadableStream({
        start: (stream) => stream.enqueue(new TextEncoder().encode(half)),
        // The chunk queued in `start` fills the stream's default queue of one, so `pull` runs only
        // after the half has been read. The reader thus gets the half first and then either the
        // error or a normal end.
        pull: (stream) => (isDropped ? stream.error(new TypeError("Failed to fetch")) : stream.close()),
      });
      return new Response(body, { headers: { "content-type": type } });
    });

  test.each(writes)("is lost: %s may be saved", async (_name, write) => {
    stubUpload(200, type, half);
    // The two endings must give the same error. The raw request rejects as well, so the cut has to
    // be noticed before its answer is handed to the caller.
    for (const isDropped of [true, false]) {
      stubHalf(isDropped);
      await expect(write()).rejects.toMatchObject({ name: "ApiNetworkError", mayBeSaved: true });
    }
  });

  // A GET changes nothing, so the same loss is reported with `mayBeSaved: false`.
  test.each([true, false])("is lost to a read too (connection dropped: %s)", async (isDropped) => {
    stubHalf(isDropped);
    const answer = requestJson("/espaces", "include", get);
    await expect(answer).rejects.toMatchObject({ name: "ApiNetworkError", mayBeSaved: false });
  });
});

test("a lost connection is told apart from an abort, whatever its reason", async () => {
  stubPlatform(() => Promise.reject(new TypeError("Failed to fetch")));
  await expect(requestJson("/espaces", "include", get)).rejects.toMatchObject({
    name: "ApiNetworkError",
    cause: new TypeError("Failed to fetch"),
  });
  // The stub still rejects with the `TypeError`, so this passes only if the signal is looked at
  // first and its own reason is thrown, even when that is an ordinary `Error`.
  const signal = AbortSignal.abort(new Error("La page est partie."));
  await expect(requestJson("/espaces", "include", { signal })).rejects.toThrow("La page est partie.");
});
