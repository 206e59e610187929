/*
 * Runs the app's own API client and form code against a test platform, to check that both sides
 * agree on partners. Each test starts a platform and becomes a user before its first call. Covered
 * are creation with a photo, refusals and the default sales tax.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import { defaultPartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { businessReferencesApi as api } from "@/business/references/businessReferencesApi";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";

const dupont = { ...defaultPartnerFormValues, name: "Dupont", societe: "SARL X" };

test("a partner made in one module, with its photo, is found in another", async () => {
  (await startTestPlatform()).become("hanta");
  const jpeg = new Uint8Array([0xff, 0xd8, 0xff, 0xe0]);
  const values = { ...dupont, photoFile: new File([jpeg], "a.jpg") };
  const creationId = crypto.randomUUID();
  const payload = await buildPartnerPayload(values, "ventes");
  // The same `creationId` is sent again below and must bring back the same partner, not a second
  // one.
  const created = await api.createPartner("ventes", payload, creationId);
  // The form is sent again after a lost answer.
  expect(await api.createPartner("ventes", await buildPartnerPayload(values, "ventes"), creationId)).toEqual(created);

  // The lower-case search matches the company, not the name. The type filter must let the partner
  // through here and keep it out in the next check.
  expect(await api.partners("inventaire", { search: "sarl x", types: "prospect,client" })).toEqual([created]);
  expect(await api.partners("inventaire", { search: "sarl x", types: "fournisseur" })).toEqual([]);
  expect(await api.partners("inventaire", { limit: 2 })).toHaveLength(2);
  expect(await api.partner("inventaire", created.id)).toMatchObject(payload);
  // Fetched by the stored path and compared byte for byte, which shows that the upload was kept
  // unchanged.
  const photo = await fetch(String(dodiVozodaraURL("partenaires", created.photoProfil)));
  expect(new Uint8Array(await photo.arrayBuffer())).toEqual(jpeg);
});

// 181 characters is one above the limit. toThrow looks for a part of the message, so the start of
// the photo sentence is enough.
test.each([
  [{ societe: "  " }, "Ce champ est obligatoire."],
  [{ name: "a".repeat(181) }, "180 caractères au plus"],
  [{ photoProfil: "https://ailleurs.example/a.png" }, "Cette photo n’a pas été envoyée."],
])("a partner is refused: %#", async (fault, sentence) => {
  (await startTestPlatform()).become("hanta");
  const payload = await buildPartnerPayload(dupont, "ventes");
  // The fault is spread over a finished payload, so it reaches the platform as written, whatever
  // the form code would have made of it.
  await expect(api.createPartner("ventes", { ...payload, ...fault }, crypto.randomUUID())).rejects.toThrow(sentence);
  expect(await api.partners("ventes", { search: "sarl x" })).toEqual([]);
});

test("the default sales tax is an active tax of the list", async () => {
  (await startTestPlatform()).become("hanta");
  const { taxes, defaultSalesTaxId } = await api.fiscalConfiguration("ventes");
  expect(taxes.find(({ taxId }) => taxId === defaultSalesTaxId)).toMatchObject({ taxType: "sales", active: true });
});
