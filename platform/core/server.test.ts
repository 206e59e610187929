import { mkdtempSync, readdirSync, rmSync } from "node:fs";
import { get as httpGet, request as httpRequest } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, onTestFinished, test, vi } from "vitest";
import { formBody } from "@/core/api/formBody";
import { platformAreas } from "../platformAreas";
import type { Area } from "./area";
import { pageOf } from "./http/paging";
import { megabyte } from "./http/requests";
import { setModuleAvailability } from "./modules";
import { invalidRequest, keepingWrites } from "./refusal";
import { moduleScope, publicScope, userScope } from "./scopes";
import { collection } from "./store";

const notes = collection<{ noteId: number }>()("notes", "noteId");

const startWith = (routes: Area) =>
  startTestPlatform({
    areas: [...platformAreas, { routes: [routes], demoData: [], withoutEnvelope: ["/api/inventaire"] }],
  });

test("a refused write keeps no record and sends no event, unless it says so", async () => {
  const { signIn, store } = await startWith(({ post }) =>
    post("/notes/:end", userScope, ({ store, realtime, params: { end } }) => {
      store(notes).add({});
      realtime.toEveryone("espace:updated", end);
      throw end === "kept" ? keepingWrites(invalidRequest("Non.")) : invalidRequest("Non.");
    }),
  );
  const hanta = signIn("hanta");
  const firstEvent = nextEvent(await hanta.connect(), "espace:updated");
  expect(await hanta.call("POST /notes/refused")).toBe("400 invalidPayload");
  expect(store(notes).all()).toEqual([]);
  expect(await hanta.call("POST /notes/kept")).toBe("400 invalidPayload");
  expect(store(notes).all()).toHaveLength(1);
  expect(await firstEvent).toBe("kept");
});

test("a route that waits has its own body limit, and its resource is released at the end", async () => {
  const release = vi.fn();
  const { openDevice, close } = await startWith(({ withoutTransaction, onClose }) => {
    withoutTransaction.post("/slow", publicScope, async ({ body }) => body, { bodyLimit: 20 });
    onClose(release);
  });
  expect(await openDevice().call("POST /slow", { a: 1 })).toEqual({ a: 1 });
  expect(await openDevice().call("POST /slow", { a: "a".repeat(20) })).toBe("413 invalidPayload");
  const file = new File([new Uint8Array(30 * megabyte)], "scan.pdf");
  expect(await openDevice().call("POST /slow", formBody({ files: [file, file] }))).toEqual({});
  expect(await openDevice().call("POST /slow", formBody({ files: [file, file, file] }))).toBe("413 invalidPayload");
  expect(await openDevice().call("POST /slow", formBody({ texts: Array(17).fill("") }))).toBe("413 invalidPayload");
  // What a browser shows by itself, after a visitor has posted a form.
  const page = await openDevice().send("POST /slow", { a: "a".repeat(20) }, { accept: "text/html,*/*;q=0.8" });
  expect([page.status, page.headers.get("content-type")]).toEqual([413, "text/html; charset=utf-8"]);
  expect(await page.text()).toContain("La requête est trop volumineuse.");
  await close();
  expect(release).toHaveBeenCalledOnce();
});

test("the files of a form are on disk while it arrives, and gone once it has ended or breaks off", async () => {
  const { url, openDevice } = await startWith(({ post }) =>
    post("/form", publicScope, ({ files }) => files.map(({ field, name, content }) => [field, name, content.length])),
  );
  const folder = mkdtempSync(join(tmpdir(), "brevantil-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  vi.stubEnv("TMPDIR", folder);

  const headers = { "content-type": "multipart/form-data; boundary=end" };
  const upload = httpRequest(`${url}/form`, { method: "POST", headers }).on("error", () => {});
  upload.write('--end\r\ncontent-disposition: form-data; name="scan"; filename="scan.pdf"\r\n\r\n%PDF-');
  await expect.poll(() => readdirSync(folder)).toHaveLength(1);
  upload.destroy();
  await expect.poll(() => readdirSync(folder)).toEqual([]);

  const sent = formBody({ files: [new File(["un"], "a.txt"), new File(["deux"], "b.txt")] });
  expect(await openDevice().call("POST /form", sent)).toEqual([
    ["files", "a.txt", 2],
    ["files", "b.txt", 4],
  ]);
  expect(readdirSync(folder)).toEqual([]);
});

test("a person has a hundred realtime connections at most, and keeps nobody else out", async () => {
  const { signIn } = await startTestPlatform();
  const hanta = signIn("hanta");
  const connections = await Promise.allSettled(Array.from({ length: 101 }, hanta.connect));
  const refused = connections.filter(({ status }) => status === "rejected");
  expect(refused).toMatchObject([{ reason: { message: "rateLimitExceeded" } }]);
  await signIn("mamy").connect();
});

test("without the envelope, only a 401, the maintenance and the availability probe keep it", async () => {
  const platform = await startWith(({ get, post }) => {
    const scope = moduleScope("inventaire", "inventaire.read");
    get("/api/inventaire/notes", scope, ({ query }) => pageOf([1, 2, 3], query, 2).items);
    post("/api/inventaire/notes", scope, () => {});
  });
  const hanta = platform.signIn("hanta");
  const bodyOf = async (route: string, body?: string) => (await hanta.send(route, body)).json();
  expect(await bodyOf("GET /api/inventaire/notes?offset=1")).toEqual([2, 3]);
  expect(await bodyOf("POST /api/inventaire/notes")).toEqual({ success: true, data: null });
  expect(await bodyOf("POST /api/inventaire/notes", "{")).toEqual({ error: "La requête contient un JSON invalide." });
  expect(await bodyOf("POST /api/inventaire/notes", `${"[".repeat(3000)}${"]".repeat(3000)}`)).toEqual({
    error: "La requête est imbriquée trop profondément.",
  });
  const values = `0${",0".repeat(200_000)}`;
  expect(await bodyOf("POST /api/inventaire/notes", `[${values}]`)).toEqual({
    error: "La requête contient trop de valeurs.",
  });
  expect(await bodyOf("POST /api/inventaire/notes", `{"text":"\\"${values}"}`)).toEqual({ success: true, data: null });
  expect(await bodyOf("GET /api/inventaire/notes?limit=0")).toEqual({ error: expect.any(String) });
  expect(await bodyOf("GET /api/inventaire/availability")).toEqual({ ok: true, data: { available: true } });
  expect(await platform.openDevice().call("GET /api/inventaire/notes")).toBe("401 authenticationRequired");
  setModuleAvailability(platform, "inventaire", { maintenance: true });
  expect(await hanta.call("GET /api/inventaire/notes")).toBe("503 moduleMaintenance");
});

test("only the pages of this machine may call the platform", async () => {
  const { signIn, url } = await startTestPlatform();
  const hanta = signIn("hanta");
  const { headers } = await hanta.send("OPTIONS /espaces", undefined, {
    origin: "http://127.0.0.1:4300",
    "access-control-request-headers": "authorization,x-espace-id,x-brevantil-anything,x-other",
  });
  expect(headers.get("access-control-allow-headers")).toBe("authorization, x-espace-id, x-brevantil-anything");
  expect(await hanta.call("GET /auth/me", undefined, { origin: "https://elsewhere.test" })).toBe("403 forbidden");
  expect(await hanta.call("GET /nowhere")).toBe("404 routeNotFound");

  // `fetch` doesn't let a caller set the host.
  const statusFor = (path: string, host: string) =>
    new Promise((resolve) =>
      httpGet(`${url}${path}`, { headers: { host } }, (answer) => resolve(answer.resume().statusCode)),
    );
  for (const path of ["/outbox", "/authenticator"])
    expect([await statusFor(path, "localhost:4301"), await statusFor(path, "elsewhere.test")]).toEqual([200, 403]);
});
