import { json, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { expect, test } from "vitest";
import { publicModuleCatalogRequest } from "./publicModuleCatalog";

const module = {
  codeModule: "marketplaces",
  nomModule: "Places de marché",
  pathModule: "/espace/marketplaces",
  publier: true,
  maintenance: false,
  versionModule: "1.0",
  descriptionModule: "Vendre ailleurs",
  groupeModule: "commerce",
  permissionsModule: [{ key: "ventes.read", description: "Voir les ventes" }],
};
const invalidAt = (path: string) => `La réponse d’administration des modules est invalide à ${path}.`;

test("the published modules are read without a session", async () => {
  const requests = stubPlatform(() => success([module]));
  expect(await publicModuleCatalogRequest()).toEqual([module]);
  expect(requests[0]).toMatchObject({ credentials: "omit", cache: "no-store" });
});

test.each([
  [new Response("", { status: 503 }), "publicModuleCatalogUnavailable"],
  [json(200, { ok: true }), "publicModuleCatalogInvalid"],
  [success([{ ...module, extra: 1 }]), invalidAt("data[0]")],
  [success([module, { ...module, groupeModule: "ventes" }]), invalidAt("data[1].groupeModule")],
  [
    success([{ ...module, codeModule: "x", permissionsModule: [{ key: "ventes.read", description: "" }] }]),
    invalidAt("data[0].permissionsModule[0].description"),
  ],
])("an answer outside the contract is refused (%#)", async (answer, message) => {
  stubPlatform(() => answer);
  await expect(publicModuleCatalogRequest()).rejects.toThrow(message);
});
