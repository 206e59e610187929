import { json, pathOf, stubPlatform } from "@tests/helpers/components/platformStub";
import { beforeEach, expect, test } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { inventaireApi } from "./inventaireApi";

beforeEach(() => setActiveEspaceId(1));

test.each([
  [[1], [1]],
  [{ success: true, data: [1] }, [1]],
  [{ message: "ok", data: [1] }, [1]],
  [
    { ok: true, data: [1] },
    { ok: true, data: [1] },
  ],
  [{ success: false, data: null }, null],
])("the answer %j gives %j", async (body, payload) => {
  stubPlatform(() => json(200, body));
  expect(await inventaireApi.warehouses()).toEqual(payload);
});

test.each([
  ["Stock insuffisant", () => json(200, { success: false, message: "Stock insuffisant", data: null })],
  ["Code déjà pris", () => json(409, { error: " ", message: "Code déjà pris" })],
  ["Erreur HTTP 400", () => json(400, { error: { code: "x" }, message: " " })],
  ["reponse_api_invalide", () => new Response("<h1>Erreur</h1>", { status: 404 })],
])("a refusal fails with %s", async (message, answer) => {
  stubPlatform(answer);
  await expect(inventaireApi.archiveWarehouse(1)).rejects.toThrow(message);
});

test("a refusal keeps its status, by which a list knows that it is outdated", async () => {
  stubPlatform(() => json(409, { error: "Ce mouvement est déjà annulé." }));
  await expect(inventaireApi.cancelMove(1)).rejects.toMatchObject({
    status: 409,
    message: "Ce mouvement est déjà annulé.",
  });
});

test("a search is encoded, and only a file travels without the JSON content type", async () => {
  const requests = stubPlatform(() => json(200, []));
  await inventaireApi.products("a b&c");
  await inventaireApi.uploadProductPhoto(3, new File(["x"], "riz.png"));
  expect(requests.map((request) => [pathOf(request), request.headers.get("content-type")])).toEqual([
    ["/api/inventaire/produits?search=a+b%26c", "application/json"],
    ["/api/inventaire/produits/3/photo", expect.stringContaining("multipart/form-data")],
  ]);
});
