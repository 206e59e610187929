/*
 * Exercises the CRM contact routes through crmApi, on a test platform that each test starts for
 * itself. The start helper acts as hanta and gives CUST-0001 as the API returns it, with a valid
 * payload built from it, so that a test changes just the field it is about. The own handle reaches
 * stored records directly, to count them or to plant a value without going through a route. Many
 * refusals are recognised by a piece of their French sentence, so rewording one in the routes
 * breaks its test.
 */
import { demo } from "@platform/core/demo";
import { type TestCell, workbookOf } from "@tests/helpers/files/spreadsheets";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import { toPartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { crmApi } from "@/modules/crm/crmApi";
import type { CrmPartnerFilters } from "@/modules/crm/records/recordQuery";
import { partners } from "../../business/partenaires/partnerRecords";
import { activities } from "../suivi/suiviRecords";

const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const own = platform.own();
  // Should CUST-0001 be absent from the demo data, the id falls back to 0 and the lookup is made
  // for that id.
  const hotel = await crmApi.partenaire(own(partners).find({ reference: "CUST-0001" })?.id ?? 0);
  return { own, hotel, input: await buildPartnerPayload(toPartnerFormValues(hotel), "crm") };
};

test("contacts are found by search, type, exact tag and origin", async () => {
  const { own, hotel } = await start();
  const find = async (filters: CrmPartnerFilters) => (await crmApi.partners(filters)).map(({ reference }) => reference);
  expect(await find({ search: "fety soa" })).toEqual(["CUST-0007"]);
  expect(await find({ type: "prospect", tag: "Hôtellerie" })).toEqual(["PROS-0001"]);
  // A tag has to match whole once both sides are folded, so a part of Hôtellerie finds nothing.
  // The lead source on the next line is matched on a part, and the type there is accepted despite
  // its spaces and capitals.
  expect(await find({ tag: "hôtel" })).toEqual([]);
  expect(await find({ type: " CLIENT ", tag: "vip", leadSource: "salon" })).toEqual(["CUST-0007"]);
  // Through the person one speaks to.
  for (const search of ["rado", "Mialy jacarandas", "034 12 504 18"])
    expect(await find({ search })).toEqual(["CUST-0001"]);
  // Two ways of storing the number times four ways of typing it: with the country code, with the
  // leading 0, cut short, and with neither prefix but dots. All eight searches must find the same
  // contact.
  for (const telephone of ["+261341234567", "034 12 345 67"]) {
    // Written straight to the store, so the number keeps exactly this spelling and isn't reshaped
    // by a route on its way in.
    own(partners).change(hotel.id, { telephone });
    for (const search of ["+261 34 12 345 67", "0341234567", "034 12 345", "34.12.345.67"])
      expect(await find({ search }), `${search} for ${telephone}`).toEqual(["CUST-0001"]);
  }
});

test("a change from an older revision is refused, and overwrites nothing", async () => {
  const { hotel, input } = await start();
  const { id, revision } = hotel;
  // This first write carries the current revision and succeeds, which is what makes the same
  // revision stale for the three writes below.
  await crmApi.updatePartner(id, { ...input, ville: "Antsirabe", revision });
  const saved = await crmApi.partenaire(id);
  // Comparing the whole contact shows that the update touched nothing besides the town, and that
  // the revision really changed.
  expect(saved).toEqual({ ...hotel, ville: "Antsirabe", revision: expect.not.stringMatching(`^${revision}$`) });

  // Functions rather than promises: each request is sent when its turn comes, so its rejection is
  // awaited at once and can't surface as an unhandled one.
  for (const write of [
    () => crmApi.updatePartner(id, { ...input, name: "Autre", revision }),
    () => crmApi.updateQualification(id, { leadSource: null, tags: [], revision }),
    () => crmApi.updateCustomFields(id, { values: {}, revision }),
  ])
    await expect(write()).rejects.toMatchObject({ code: "concurrentUpdate" });
  // The refused writes must leave no part behind, neither a name nor emptied tags, so the contact
  // is compared whole with the one saved first.
  expect(await crmApi.partenaire(id)).toEqual(saved);
});

test("a contact goes to nobody who can’t follow it, and takes no photo that wasn’t uploaded", async () => {
  const { own, input } = await start();
  const count = own(partners).all().length;
  const create = (changes: object) => crmApi.createPartner({ ...input, ...changes }, crypto.randomUUID());
  // Assignees are the active members whose role grants crm.update. The two people tried next are
  // not in this list, and the server refuses them even though the request names them directly.
  expect((await crmApi.members()).map(({ utilisateurId }) => utilisateurId)).toEqual([demo.hanta, demo.noro]);
  for (const assigneA of [demo.solo, demo.mamy])
    await expect(create({ assigneA })).rejects.toThrow("membre actif qui peut modifier");
  await expect(create({ photoProfil: "https://a.example/b.png" })).rejects.toThrow("photo");
  // Each refusal comes before anything is added, so the number of partners is the one taken at the
  // start.
  expect(own(partners).all()).toHaveLength(count);
});

test("a repeated request creates one interlocutor, who becomes the only main one", async () => {
  const { id } = (await start()).hotel;
  const before = await crmApi.contacts(id);
  // Kept apart from the request key, so that the stored interlocutor can be compared with it
  // further down.
  const person = { name: "Zo", role: null, email: null, telephone: null, mobile: null, isPrimary: true };
  const creation = { ...person, requestKey: crypto.randomUUID() };
  // The same key with the same body gives the same answer twice, and the count below proves that
  // one record was added. With the same key but another name, the next request is refused instead
  // of being answered with Zo's id.
  expect(await crmApi.createContact(id, creation)).toEqual(await crmApi.createContact(id, creation));
  await expect(crmApi.createContact(id, { ...creation, name: "Zoé" })).rejects.toThrow("premier envoi est enregistré");

  const after = await crmApi.contacts(id);
  expect(after).toHaveLength(before.length + 1);
  // An array given to toMatchObject must also have the same length, so this checks that Zo is the
  // single main interlocutor left.
  expect(after.filter(({ isPrimary }) => isPrimary)).toMatchObject([person]);
  for (const former of before.filter(({ isPrimary }) => isPrimary)) {
    // Losing the main place gave the former one a new revision, so the copy read before the
    // creation is out of date. The next call fails earlier, on the contact in its path, before any
    // revision is compared.
    await expect(crmApi.updateContact(id, former.id, former)).rejects.toMatchObject({ code: "concurrentUpdate" });
    await expect(crmApi.updateContact(id + 1, former.id, former)).rejects.toThrow("n’existe pas");
  }
});

test("a custom field has a key of its own, and takes the values of its kind", async () => {
  const { id, revision } = (await start()).hotel;
  const create = () =>
    crmApi.createCustomField({ key: "visite", label: "Visite", kind: "date", options: [] }, crypto.randomUUID());
  await create();
  await expect(create()).rejects.toThrow("déjà cette clé");
  // 30 February has the form of a date but isn't in the calendar, and "12" is a string, not a
  // number. Refused values leave the contact's revision as it was, which is why the same one still
  // serves for the successful save below.
  for (const [key, value] of Object.entries({ visite: "2026-02-30", couverts: "12", jour_livraison: "Dimanche" }))
    await expect(crmApi.updateCustomFields(id, { values: { [key]: value }, revision })).rejects.toThrow(
      "ne convient pas",
    );

  // A null is accepted whatever the kind of the field, which is how a value is emptied.
  const values = { visite: "2026-02-28", couverts: null, ancien: "gardé" };
  await crmApi.updateCustomFields(id, { values, revision });
  expect((await crmApi.partenaire(id)).customFields).toEqual(values);
});

/**
 * Cells are matched to these headings by position. A row may be shorter, as those of prospects
 * are, which stop before the telephone.
 */
const fileOf = (rows: TestCell[][]) =>
  new File(
    [workbookOf([["Nom", "Type", "Nature", "Email", "Référence", "Notes", "Téléphone"], ...rows])],
    "contacts.xlsx",
  );
/**
 * Numbering restarts at 0 on every call, so names differ within one list but repeat between two
 * lists.
 */
const prospects = (count: number) =>
  Array.from({ length: count }, (_, index) => [`Importé ${index}`, "Prospect", "Société", "", "", "Vu au salon"]);

test("500 contacts are imported, all or none", async () => {
  await start();
  // The last argument makes the import store its rows; with false, as in the last test, it gives
  // back a preview.
  const commit = (rows: TestCell[][]) => crmApi.importPartners(fileOf(rows), {}, true);
  await expect(commit(prospects(501))).rejects.toThrow("500 lignes au plus");
  await expect(commit([...prospects(499), ...prospects(1)])).rejects.toThrow("la ligne 501 est en erreur");
  // The 499 correct rows before the faulty one must not have been kept either.
  expect(await crmApi.partners({ search: "Importé" })).toEqual([]);

  expect((await commit(prospects(500))).created).toHaveLength(500);
  // Skipping 450 of the 500 leaves 50, so the count also shows that no contact is lost or doubled
  // between pages.
  const lastPage = await crmApi.partners({ search: "Importé", offset: 450 });
  expect(lastPage).toHaveLength(50);
  expect(lastPage[0]).toMatchObject({ type: "prospect", status: "new", notes: "Vu au salon", email: null });
});

test("a list with its own headings is read whole, sets no follow-up off, and is refused a second time", async () => {
  const { own } = await start();
  const actionsBefore = own(activities).all().length;
  const commit = (email: string) => {
    // The headings vary in capitals, accents, hyphen and asterisk, and "Entreprise" appears both
    // as a heading, read as societe, and as a value of the nature, read as "societe".
    const [headings, row] = [
      ["NOM", "Type *", "nature", "E-mail", "Telephone", "Entreprise"],
      ["Vola", "Prospect", "Entreprise", email, "034 12 345 67", "Vola SARL"],
    ];
    return crmApi.importPartners(new File([workbookOf([headings, row])], "contacts.xlsx"), {}, true);
  };
  const id = (await commit("vola@example.mg")).created?.[0]?.id ?? 0;
  expect(await crmApi.partenaire(id)).toMatchObject({
    naturePartenaire: "societe",
    email: "vola@example.mg",
    societe: "Vola SARL",
  });
  expect(own(activities).all()).toHaveLength(actionsBefore);
  await expect(commit("autre@example.mg")).rejects.toThrow("la ligne 2 est en erreur");
});

test("a row’s errors are sentences, and namesakes with different addresses are no duplicates", async () => {
  await start();
  // Each entry pairs the cells of a row with the errors expected for it. The rows depend on each
  // other: the third repeats the first one's address in other capitals, and the second Vola has
  // the first one's number in another form. The later row of a pair gets the error, so changing
  // the order changes the result.
  const rows: [TestCell[], string[]][] = [
    [["Rabe", "client", "particulier", "rabe@example.mg"], []],
    [["Rabe", "client", "particulier", "autre@example.mg"], []],
    [
      ["Soa", "client", "societe", "RABE@example.mg"],
      ["Doublon : une autre ligne du fichier porte cette adresse e-mail."],
    ],
    [["Vola", "client", "particulier", "", "", "", "034 12 345 67"], []],
    [
      ["Vola", "client", "particulier", "", "", "", "+261 34 12 345 67"],
      ["Doublon : une autre ligne du fichier porte ce nom, avec les mêmes coordonnées."],
    ],
    [["Koto", "client", "societe", "", "cust-0001"], ["Doublon : un contact porte déjà cette référence."]],
    [["Bema", "client", "societe", "bema"], ["« Email » : Saisissez une adresse e-mail valide."]],
    [
      ["", "", "SARL"],
      [
        "« Nom » est obligatoire.",
        "« Type » est obligatoire : Client, Prospect, Fournisseur, Partenaire.",
        "« Nature » doit valoir : Entreprise, Particulier.",
      ],
    ],
  ];
  // A preview doesn't reject: it returns every row with its errors, an empty list for a correct
  // one.
  const preview = await crmApi.importPartners(fileOf(rows.map(([cells]) => cells)), {}, false);
  expect(preview.rows.map(({ errors }) => errors)).toEqual(rows.map(([, errors]) => errors));
});
