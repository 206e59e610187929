/*
 * Checks contacts, their CSV import and export, the partners’ synchronisation and audiences,
 * through the routes of a test platform and by direct calls. Much of it guards consent: a refusal
 * must outlast every way in that is tried here. The platform already holds demo records, so the
 * tests compare sizes before and after, look for their own addresses, or first archive what would
 * disturb the count.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { addPartner, partners } from "../../business/partenaires/partnerRecords";
import { lieuRecords } from "../../workspace/lieux";
import { audiences, marketingContacts, recipientsOf, toContactDraft } from "./contactRecords";
import { readContactsCsv } from "./contactsCsv";
import { unsubscribe } from "./saveContacts";

/**
 * Shared by the import and by the contact typed by hand. The import route reads only consentSource
 * from it; the consent itself comes from the rows.
 */
const consent = { consentStatus: "opt_in", consentSource: "csv", tagIds: [] };

const start = async () => {
  const { signIn, own } = await startTestPlatform();
  const hanta = signIn("hanta");
  return {
    hanta,
    own: own(),
    // `call` gives the parsed answer, or for a refusal a string such as "409 invalidState"; `send`
    // gives the response, whose text holds the sentence.
    importCsv: (csv: string) => hanta.call("POST /api/marketing/contacts-import", { ...consent, csv }),
    // The audience name stays the same between calls, since the synchronisation finds its audience
    // by that name.
    synchronize: () =>
      hanta.call("POST /api/marketing/integrations/partners/synchronize", {
        audienceName: "Partenaires",
        partnerTypes: ["partenaire"],
      }),
  };
};

test("somebody who unsubscribed comes back neither by hand, by an import nor as a partner", async () => {
  const { hanta, own, importCsv, synchronize } = await start();
  const partner = addPartner(own, { name: "Bako", type: "partenaire", email: "Bako@refus.test" });
  await synchronize();
  // The id is taken out because unsubscribe expects a person without one, and is kept to prove
  // below that the record is still the same.
  const { contactId, ...person } = own(marketingContacts).find({ email: "bako@refus.test" }) ?? expect.fail();
  unsubscribe(own, person);

  // Once trimmed and put in lower case this is the stored address, so the row completes the known
  // contact, and its opt_in does not replace the refusal.
  await importCsv("email,firstName,consentStatus\n BAKO@refus.test ,Bako,opt_in");
  const byHand = {
    ...{ ...consent, email: "bako@REFUS.test", partenaireId: null, status: "active", source: "manual" },
    ...{ firstName: "", lastName: "", societe: "", telephone: "", customFields: {} },
  };
  expect(await (await hanta.send("POST /api/marketing/contacts", byHand)).text()).toContain("s’est désabonnée");
  await synchronize();
  // The new address matches no refusal. Only the partner’s id, kept on the contact that refused,
  // still holds them back.
  own(partners).change(partner.id, { email: "nouvelle@refus.test" });
  await synchronize();

  expect(await hanta.call("GET /api/marketing/contacts?search=refus.test")).toMatchObject([
    { contactId, consentStatus: "unsubscribed", fullName: "Bako" },
  ]);
  expect(recipientsOf(own, null).map((contact) => contact.contactId)).not.toContain(contactId);
});

test("partners go into one audience, once an address, and only while the integration is on", async () => {
  const { hanta, own, synchronize } = await start();
  // Archives the partners of the demo data, so that only those added below are counted.
  for (const { id } of own(partners).where({ type: "partenaire" })) own(partners).change(id, { actif: false });
  // The first two are one address once in lower case, and the last has none: two contacts remain.
  for (const email of ["un@p.test", "UN@p.test", "deux@p.test", null])
    addPartner(own, { name: "P", type: "partenaire", email });
  // The second run must find the audience of the first and replace its members, not add another.
  expect([await synchronize(), await synchronize()]).toEqual([
    { synchronizedContacts: 2 },
    { synchronizedContacts: 2 },
  ]);
  expect(own(audiences).where({ name: "Partenaires" })).toHaveLength(1);

  await hanta.call("PATCH /espaces/integrations/partnersToMarketing", { active: false });
  expect(await synchronize()).toBe("409 invalidState");
});

// Names are compared as whole words. "Ny Havana" is within "Épicerie Ny Havana" and "Hasina"
// within "Hasina SARL", so both are companies without a first name. "Soa" only ends the word
// "Rasoa", so Voahangy is a person who has a company.
test.each([
  ["Épicerie Ny Havana", "Ny Havana", ""],
  ["Hasina", "Hasina SARL", ""],
  ["Voahangy Rasoa", "Soa", "Voahangy"],
])("%s of %s has the first name %j", async (name, societe, firstName) => {
  const { own } = await start();
  expect(toContactDraft(addPartner(own, { name, societe, type: "client" }))).toMatchObject({ firstName });
});

test("a static audience keeps its members, a dynamic one grows, and none is made of nobody", async () => {
  const { hanta, own, importCsv } = await start();
  // Of these two demo audiences, 2 is static and 3 is dynamic.
  const sizes = () => [2, 3].map((audienceId) => recipientsOf(own, audienceId).length);
  const [fixed = 0, growing = 0] = sizes();
  // Both rows are one address, so the dynamic audience grows by one and not by two.
  await importCsv("email\nneuf@exemple.test\nNEUF@exemple.test");
  expect(sizes()).toEqual([fixed, growing + 1]);

  const nobody = { name: "Vide", audienceType: "static", contactIds: [], filters: {} };
  expect(await hanta.call("POST /api/marketing/audiences", nobody)).toBe("400 invalidPayload");
});

test.each([
  ["a@b.test,Ana", "La première ligne doit nommer les colonnes"],
  ["email\n\n", "Ajoutez au moins un contact"],
  ["email,firstName\r\n\r\na@b.test,Ana\r\nana,Ana", "Ligne 4 : colonne email. Saisissez une adresse e-mail valide."],
  ['email;societe\na@b.test;"Deux\nlignes"\nc@d.test;Un;Trop', "Ligne 4 : il y a plus de valeurs que de colonnes."],
  ['email,societe\na@b.test,"Ouvert\nc@d.test,Suite', "Ligne 2 : un guillemet"],
  ["email,consentStatus\na@b.test,opt_out", "Ligne 2 : colonne consentStatus"],
  // Each would reach the mailbox of a@b.test as another contact, whatever that one has refused.
  ...["<a@b.test>", "mailto:a@b.test", "a@b.test;", "a@b.test.", "a\u200b@b.test"].map((address) => [
    `email\n${address}`,
    "Ligne 2 : colonne email",
  ]),
])("the import refuses %j", (csv, sentence) => {
  expect(() => readContactsCsv(csv, "csv")).toThrow(sentence);
});

test("an import reads the headings that people write, and names those that it leaves out", async () => {
  const { own, importCsv } = await start();
  // Capitals and the hyphen of "E-mail" do not prevent a match, and the semicolon is found from
  // the header.
  const csv = "PRÉNOM;Nom;Societe;E-mail;Ville;Fax\nAna;Rabe;Thé Soa;ana@b.test;Tana;12";
  expect(await importCsv(csv)).toEqual({ importedRows: 1, unknownColumns: ["Ville", "Fax"] });
  expect(own(marketingContacts).find({ email: "ana@b.test" })).toMatchObject({
    ...{ firstName: "Ana", lastName: "Rabe", societe: "Thé Soa" },
  });
});

// Spreadsheets drop the leading zero of a number. It is put back for MG, while the same digits
// stay as they are for SN.
test.each([
  ["MG", "0341122314"],
  ["SN", "341122314"],
])("in %s the telephone 341122314 of a spreadsheet is imported as %s", async (paysCode, telephone) => {
  const { own, importCsv } = await start();
  // The import takes its country from the main lieu, so that is what changes here.
  own(lieuRecords).change(own(lieuRecords).find({ principal: true })?.id ?? 0, { paysCode });
  await importCsv("email;telephone\nana@b.test;341122314");
  expect(own(marketingContacts).find({ email: "ana@b.test" })).toMatchObject({ telephone });
});

test("the export neutralises formulas, and can be imported again with its refusals", async () => {
  const { hanta, importCsv } = await start();
  await importCsv('email,firstName,societe,telephone\nx@y.test,"=1+1\n2","Thé, ""Soa""",+261340000000');
  const csv = await (await hanta.send("GET /api/marketing/contacts-export")).text();
  // The apostrophe keeps a spreadsheet from running a cell that starts with = or +. Rows end in
  // \r\n, so splitting there leaves the \n inside the quoted cell whole.
  expect(csv.split("\r\n").at(-1)).toBe(`"x@y.test";"'=1+1\n2";"";"Thé, ""Soa""";"'+261340000000";"opt_in"`);

  const again = readContactsCsv(csv, "csv").contacts;
  // Reading takes the apostrophe off again, so the telephone comes back as it was.
  expect(again.at(-1)).toMatchObject({ societe: 'Thé, "Soa"', telephone: "+261340000000" });
  expect(again.find(({ email }) => email === "dina@exemple.test")?.consentStatus).toBe("unsubscribed");
});
