import * as v from "valibot";
import { expect, test, vi } from "vitest";
import { partnerCreateSchema } from "../references/records/partner";
import { buildPartnerPayload } from "./buildPartnerPayload";
import { defaultPartnerFormValues, toPartnerFormValues } from "./partnerFormValues";

vi.mock("../references/businessReferencesApi", () => ({
  businessReferencesApi: { uploadPartnerPhoto: async () => ({ success: true, photoProfil: " " }) },
}));

const dupont = { ...defaultPartnerFormValues, name: " Dupont ", societe: "  ", assignedTo: " 42 ", notes: "Fidèle" };

test("outside the CRM the body is trimmed, and holds the keys of a creation and no other", async () => {
  const payload = await buildPartnerPayload({ ...dupont, status: "archived" }, "ventes");
  expect(payload).toMatchObject({ name: "Dupont", societe: null, pays: "Madagascar", actif: false });
  expect(v.parse(partnerCreateSchema, payload)).toEqual(payload);
});

test("a CRM contact that is opened and saved again is unchanged", async () => {
  const payload = await buildPartnerPayload({ ...dupont, photoProfil: "partenaires/a.jpg" }, "crm");
  expect(payload).toMatchObject({ status: "active", assigneA: 42, notes: "Fidèle", photoProfil: "partenaires/a.jpg" });
  expect(await buildPartnerPayload(toPartnerFormValues({ ...payload, id: 1, espaceId: 1 }), "crm")).toEqual(payload);
});

test.each([
  [{ assignedTo: "0" }, "invalid_partner_assigned_user_id"],
  [{ assignedTo: "1.5" }, "invalid_partner_assigned_user_id"],
  [{ email: "dupont" }, "Saisissez une adresse e-mail valide."],
  [{ photoFile: new File([], "a.jpg") }, "invalid_partner_photo_upload_response"],
])("a CRM contact with %j is refused", async (fault, message) => {
  await expect(buildPartnerPayload({ ...dupont, ...fault }, "crm")).rejects.toThrow(message);
});
