import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { expect, test } from "vitest";
import { espacesApi } from "./espacesApi";
import { utilisateursApi } from "./utilisateursApi";

const file = (name: string) => new File([name], name, { type: "image/png" });

test.each<[string, () => Promise<unknown>]>([
  ["/espaces/audit?limit=100&offset=0", () => espacesApi.getAuditLogs(12)],
  ["/espaces/audit?limit=20&offset=40", () => espacesApi.getAuditLogs(12, { limit: 20, offset: 40, search: "" })],
  [
    "/espaces/audit?limit=20&offset=40&search=hanta+rakoto&module=crm",
    () => espacesApi.getAuditLogs(12, { limit: 20, offset: 40, search: "hanta rakoto", module: "crm" }),
  ],
  ["/espaces/lieux", () => espacesApi.listLieux(12)],
  ["/espaces/lieux?archive=true", () => espacesApi.listLieux(12, true)],
])("asks %s", async (path, ask) => {
  const requests = stubPlatform(() => success([]));
  expect(await ask()).toEqual([]);
  expect(requests.map(pathOf)).toEqual([path]);
});

test("an invitation is revoked by a DELETE that carries an empty object", async () => {
  const requests = stubPlatform(() => success({ revoked: true }));
  await espacesApi.revokeInvitation(12, 4);
  expect(requests[0]).toMatchObject({ method: "DELETE" });
  expect(requests[0]?.headers.get("content-type")).toBe("application/json");
  expect(await requests[0]?.text()).toBe("{}");
});

test("verification files travel as one form, in their order; no record in return is a failure", async () => {
  const requests = stubPlatform(() => success(null));
  const documents = [file("recto.png"), file("verso.png")];
  await expect(
    espacesApi.submitVerificationFiles(12, { nif: "1", stat: "2", documentType: "Carte fiscale", documents }),
  ).rejects.toThrow("La création de vérification a renvoyé une donnée nulle invalide.");
  const form = await requests[0]?.formData();
  const fields = [...(form ?? [])].map(([name, value]) => [name, value instanceof File ? value.name : value]);
  expect(fields).toEqual([
    ["nif", "1"],
    ["stat", "2"],
    ["documentType", "Carte fiscale"],
    ["documents", "recto.png"],
    ["documents", "verso.png"],
  ]);
});

test.each([
  [
    { latitude: -18.9, longitude: 47.5, source: "carte" },
    { latitude: -18.9, longitude: 47.5 },
  ],
  [null, null],
  [{ latitude: 91, longitude: 0 }, "Les coordonnées enregistrées sont invalides."],
  [[], "La position enregistrée est invalide."],
])("the position %j is read as %j", async (data, expected) => {
  stubPlatform(() => success(data));
  const position = espacesApi.getPosition(12);
  if (typeof expected === "string") await expect(position).rejects.toThrow(expected);
  else expect(await position).toEqual(expected);
});

test.each([
  [[], "La réponse upload photo est invalide."],
  [{ key: "a" }, "La réponse upload photo ne contient pas photo."],
  [{ photo: 1 }, "La clé photo retournée doit être une chaîne."],
  [{ photo: " " }, "La clé photo retournée est vide."],
])("an upload answered %j changes no profile", async (data, message) => {
  const requests = stubPlatform(() => success(data));
  await expect(utilisateursApi.uploadProfilePhoto(file("moi.png"))).rejects.toThrow(message);
  expect(requests.map(pathOf)).toEqual(["/compte/upload_photo"]);
});
