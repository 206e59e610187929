/*
 * Runs the sending of campaigns and automations end to end on a test platform: the marketing API
 * is called as a signed-in member, links are fetched as a reader would, and the outbox shows what
 * left. Only the date is faked, and tests move it by hand to bring scheduled moments, retries and
 * due dates about. Each test calls start for a platform of its own and works on top of the demo
 * data, without its automations.
 */
import { demo } from "@platform/core/demo";
import { moduleActivations } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import { inDays, now } from "@platform/core/time";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { buildPartnerPayload } from "@/business/partenaires/buildPartnerPayload";
import { toPartnerFormValues } from "@/business/partenaires/partnerFormValues";
import { crmApi } from "@/modules/crm/crmApi";
import { marketingApi } from "@/modules/marketing/marketingApi";
import type { TriggerKey } from "@/modules/marketing/records/automation";
import { noContacts } from "@/modules/marketing/records/campaign";
import type { ContactInput } from "@/modules/marketing/records/contact";
import { defaultSubject } from "@/modules/marketing/records/template";
import { addPartner, partners } from "../../business/partenaires/partnerRecords";
import { subscribe } from "../../workspace/espaceBilling";
import { addAudience } from "../contacts/audiences";
import { marketingContacts } from "../contacts/contactRecords";
import { composeEmail } from "./composeEmail";
import { automations, campaigns, marketingEmails } from "./envoiRecords";
import { enqueue } from "./queue";
import { runScheduler } from "./scheduler";
import { failingAddress } from "./simulatedTransport";

const [ana, bema] = ["ana@client.test", "bema@client.test"];
/**
 * The steps that automate builds have a null subject, so this template has to bring its own. The
 * invoice test expects that subject.
 */
const thanksTemplate = 4;

const start = async () => {
  // Only Date is replaced, so real timers and requests go on working. The workspace is at +03:00,
  // where this moment is 11:00.
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2040-03-01T08:00:00Z") });
  // Tests jump ahead by days, and a session of ordinary length would run out on the way.
  const platform = await startTestPlatform({ sessionMinutes: 1_000_000 });
  platform.become("hanta");
  const own = platform.own();
  // The demo automations would add e-mails of their own and show up in the lists that tests
  // compare.
  for (const { automationId } of own(automations).all()) own(automations).remove(automationId);

  const importContacts = (...rows: string[]) => {
    const csv = ["email,firstName", ...rows].join("\n");
    const consent = { consentStatus: "opt_in", consentSource: "csv" } as const;
    return marketingApi.importContacts({ csv, filename: null, ...consent, tagIds: [] }, crypto.randomUUID());
  };
  const emailsTo = (address: string) => platform.outbox.all().filter(({ to }) => to === address);
  // Reads the first e-mail to this address, even when later ones have left. `ending` becomes part
  // of a regular expression.
  const linkIn = (address: string, ending: string) =>
    emailsTo(address)[0]?.html?.match(new RegExp(`"(http[^"]+/${ending})"`))?.[1] ?? expect.fail(`No ${ending} link`);

  return {
    ...platform,
    own,
    importContacts,
    emailsTo,
    linkIn,
    unsubscribe: (address: string) => fetch(linkIn(address, "unsubscribe"), { method: "POST" }),
    /** Lets the scheduler take a turn, after moving the clock if a moment is given. */
    turn: (moment?: string) => {
      // Without a moment the clock stays where it is.
      if (moment) vi.setSystemTime(moment);
      runScheduler(platform);
    },
    /** A draft for these contacts, or for everybody. */
    draft: async (
      addresses: string[] | null,
      html = "<p>Bonjour {{contact.firstName}}</p>",
      subject = "Pour {{contact.firstName}}",
    ) => {
      const members = own(marketingContacts).where(({ email }) => Boolean(addresses?.includes(email)));
      const contactIds = members.map(({ contactId }) => contactId);
      // With null no audience is made, and the campaign goes to everybody. With addresses, one
      // that is no contact is silently left out of the audience.
      const audience =
        addresses && addAudience(own, { name: "A", description: null, audienceType: "static", contactIds });
      const content = { subject, html, designJson: {}, variables: {} };
      const input = { name: "Essai", templateId: 1, audienceId: audience?.audienceId ?? null, ...content };
      return (await marketingApi.createCampaign(input, crypto.randomUUID())).campaignId;
    },
    issueInvoice: async (email: string, dueDate: string | null = null) => {
      const partnerId = addPartner(own, { name: "Client", type: "client", email }).id;
      const lines = [{ articleId: null, description: "Riz", quantity: 1, unitPrice: 100, discountRate: 0, taxId: 3 }];
      const input = { partnerId, issueDate: "2040-03-01", dueDate, notes: "", lines, currency: "MGA", autoSave: false };
      const hanta = platform.signIn("hanta");
      const { id } = await hanta.call("POST /api/facturation/invoices", input);
      const step = async (name: string) =>
        expect(await hanta.call(`POST /api/facturation/invoices/${id}/${name}`)).toMatchObject({ id });
      // The invoice is already issued when the caller gets `step`, which then takes that same
      // invoice further, for instance to "cancel".
      await step("issue");
      return step;
    },
  };
};

const person = { firstName: "", lastName: "", societe: "", telephone: "", partenaireId: null };
const newContact: Omit<ContactInput, "email"> = {
  ...person,
  status: "active",
  consentStatus: "opt_in",
  consentSource: "manual",
  source: "manual",
  customFields: {},
  tagIds: [],
};

const newestCampaign = async () => (await marketingApi.campaigns(""))[0];

/**
 * Gives the promise back, so that a test can also expect the creation to be refused.
 */
const automate = (triggerKey: TriggerKey, templateId = thanksTemplate) =>
  marketingApi.createAutomation(
    {
      name: "Merci",
      description: null,
      triggerKey,
      triggerFilters: {},
      status: "active",
      steps: [{ templateId, stepOrder: 1, delayMinutes: 0, subject: null, config: {} }],
    },
    crypto.randomUUID(),
  );

test("each person gets one e-mail, whatever is pressed twice or tried again", async () => {
  const { importContacts, draft, emailsTo, turn } = await start();
  await importContacts(`${ana},<b>Ana</b>`, `${bema},Bema`);
  const before = (await marketingApi.dashboard()).dashboard;
  // The failing address is already a contact from the demo data, so it isn’t imported here.
  const id = await draft([ana, bema, failingAddress]);
  await marketingApi.scheduleCampaign(id, { scheduledAt: "2040-03-02T09:00" });
  await marketingApi.scheduleCampaign(id, { scheduledAt: "2040-03-02T10:00" });
  // Both requests leave together. Whichever comes second finds the campaign already sent and is
  // refused, so nobody is written to twice.
  const presses = await Promise.allSettled([marketingApi.sendCampaignNow(id), marketingApi.sendCampaignNow(id)]);
  expect(presses.map(({ status }) => status).sort()).toEqual(["fulfilled", "rejected"]);
  await expect(marketingApi.scheduleCampaign(id, { scheduledAt: "2040-03-02T10:00" })).rejects.toThrow(
    "déjà été envoyée",
  );

  // An e-mail that failed stays in the queue only as long as another attempt is planned.
  const retries = async () => (await marketingApi.queue()).filter(({ status }) => status === "failed");
  // The clock hasn’t moved since the sending, so the second attempt comes from this call. The next
  // one is set for 11:15 in the workspace, a quarter of an hour later.
  await marketingApi.processQueue();
  expect(await retries()).toMatchObject([{ toEmail: failingAddress, attempts: 2, scheduledAt: "01/03/2040 11:15" }]);
  // Far enough ahead for the last attempt, after which the e-mail is given up and leaves the
  // queue.
  turn("2040-03-03T00:00:00Z");
  expect(await retries()).toEqual([]);

  expect(emailsTo(ana)).toMatchObject([{ html: expect.stringContaining("Bonjour &lt;b&gt;Ana&lt;/b&gt;") }]);
  expect(emailsTo(bema)).toMatchObject([{ subject: "Pour Bema", text: expect.stringMatching(/^Bonjour Bema\n/) }]);
  // Sending by hand replaced the date of 2 March with the moment of the press, 08:00 UTC, shown on
  // the workspace’s clock.
  expect(await newestCampaign()).toMatchObject({
    ...{ status: "sent", sentCount: 2, totalRecipients: 3 },
    scheduledAt: "2040-03-01T11:00:00+03:00",
  });
  expect((await marketingApi.logs())[0]).toMatchObject({
    email: failingAddress,
    errorMessage: expect.stringContaining("SMTP"),
  });
  const { dashboard, performance } = await marketingApi.dashboard();
  // The demo campaigns have figures already, so only the difference counts.
  expect(dashboard).toMatchObject({ sentEmails: before.sentEmails + 2, failedEmails: before.failedEmails + 1 });
  // The failure falls on 3 March because an e-mail keeps only its latest attempt. Midnight UTC is
  // 03:00 that day in the workspace.
  expect(performance.slice(-3)).toEqual([
    { period: "1 mars", sent: 2, failed: 0 },
    { period: "2 mars", sent: 0, failed: 0 },
    { period: "3 mars", sent: 0, failed: 1 },
  ]);
});

test("a scheduled campaign leaves at the workspace’s hour, to those who accept it then", async () => {
  const { importContacts, draft, emailsTo, turn, unsubscribe } = await start();
  await importContacts(`${ana},Ana`);
  // Gives Ana an e-mail whose unsubscribe link can be used further down.
  await marketingApi.sendCampaignNow(await draft([ana]));
  const id = await draft(null);
  const schedule = (scheduledAt: string) => marketingApi.scheduleCampaign(id, { scheduledAt });
  // 10:59 in the workspace is 07:59 UTC, one minute before the test’s clock.
  await expect(schedule("2040-03-01T10:59")).rejects.toThrow("déjà passée");
  await expect(schedule("2040-04-31T09:00")).rejects.toThrow("n’existe pas");
  await schedule("2040-03-02T09:30");
  expect(await newestCampaign()).toMatchObject({ status: "scheduled", scheduledAt: "2040-03-02T09:30:00+03:00" });

  const isQueued = async () => (await marketingApi.queue()).some(({ toEmail }) => toEmail === ana);
  expect(await isQueued()).toBe(true);
  await unsubscribe(ana);
  // The import spells Ana’s address in capitals, and still must not undo her refusal. Bema becomes
  // a contact only after the campaign was scheduled.
  await importContacts(`${ana.toUpperCase()},Ana`, `${bema},Bema`);
  expect(await isQueued()).toBe(false);

  // One second early, neither the scheduler nor a queue processed by hand may send anything.
  turn("2040-03-02T06:29:59Z");
  await marketingApi.processQueue();
  expect(emailsTo("miora@exemple.test")).toEqual([]);
  turn("2040-03-02T06:30:00Z");
  // Ana’s single e-mail is the one from the first campaign. Bema has one because the audience is
  // read again when the campaign starts.
  expect([ana, bema, "miora@exemple.test"].map((address) => emailsTo(address).length)).toEqual([1, 1, 1]);
  await expect(marketingApi.sendCampaignNow(await draft([ana]))).rejects.toThrow("Aucun contact");
});

test("a partner is one person under two addresses: one e-mail, and one refusal", async () => {
  const { own, draft, emailsTo, unsubscribe } = await start();
  const { id } = addPartner(own, { name: "Ana", type: "prospect" });
  // The same partner is synchronized under one address and then the other, which leaves two
  // contacts for one person.
  for (const email of [ana, bema]) {
    own(partners).change(id, { email });
    await marketingApi.synchronizePartners({ audienceName: "Prospects", partnerTypes: ["prospect"] });
  }
  await marketingApi.sendCampaignNow(await draft([ana, bema]));
  // Only the partner’s present address is written to.
  expect([emailsTo(ana).length, emailsTo(bema).length]).toEqual([0, 1]);

  // The refusal is given from the second address and has to empty an audience that holds only the
  // first.
  await unsubscribe(bema);
  await draft([ana]);
  expect(await newestCampaign()).toMatchObject({ totalRecipients: 0 });
});

test("a campaign needs a subject of its own, and somebody to write to", async () => {
  const { own, draft } = await start();
  // The space in front checks that the default subject is recognized even when it isn’t an exact
  // match.
  await expect(draft(null, "<p>Bonjour</p>", ` ${defaultSubject}`)).rejects.toThrow("Écrivez d’abord l’objet");
  // With no contacts at all, the refusal is the one that asks for customers to be added, not the
  // one about the audience.
  for (const { contactId } of own(marketingContacts).all()) own(marketingContacts).remove(contactId);
  const sending = marketingApi.sendCampaignNow(await draft(null));
  await expect(sending).rejects.toMatchObject({
    details: noContacts,
    message: expect.stringContaining("Ajoutez d’abord vos clients"),
  });
});

test("an archived customer gets no more e-mails, and their double that stays does", async () => {
  const { own, importContacts, draft, emailsTo, linkIn, unsubscribe } = await start();
  await importContacts(ana, bema);
  // The capital in the partner’s address must not keep it from matching the contact, which is
  // stored in lower case.
  const customer = { name: "Ana", type: "client", email: "Ana@client.test" } as const;
  const { id } = addPartner(own, customer);
  // Two partners share Bema’s address, one inactive and one active. The active one is enough for
  // her to go on receiving e-mails.
  for (const actif of [false, true]) addPartner(own, { ...customer, email: bema, actif });
  const send = async () => marketingApi.sendCampaignNow(await draft([ana, bema]));
  await send();
  own(partners).change(id, { actif: false });
  await send();
  expect([emailsTo(ana).length, emailsTo(bema).length]).toEqual([1, 2]);

  // Their refusal outlives the archive.
  expect(await (await fetch(linkIn(ana, "unsubscribe"))).text()).toContain("Touchez « Me désabonner »");
  // The page before still offered the button, so being archived doesn’t count as a refusal. This
  // is the real one, and it has to hold once the partner is active again.
  await unsubscribe(ana);
  own(partners).change(id, { actif: true });
  await send();
  expect(emailsTo(ana)).toHaveLength(1);
});

test("who was archived and is entered again gets no e-mails until their first record is active again", async () => {
  const { own, importContacts, draft, emailsTo, turn } = await start();
  await importContacts(ana, bema);
  const customer = { name: "Ana", type: "client", email: ana } as const;
  const { id } = addPartner(own, customer);
  const changeStatus = async (status: "archived" | "active") => {
    // The change goes through the CRM’s own form values and payload, as a member would make it.
    // The revision is set aside and sent back beside them.
    const { revision, ...partner } = await crmApi.partenaire(id);
    const values = { ...toPartnerFormValues(partner), status, actif: status === "active" };
    await crmApi.updatePartner(id, { ...(await buildPartnerPayload(values, "crm")), revision });
  };
  const send = async () => marketingApi.sendCampaignNow(await draft([ana, bema]));
  /** What the list says of Ana, and the size of the newest audience. */
  const shown = async () => [
    (await marketingApi.contacts(ana))[0]?.consentStatus,
    (await marketingApi.audiences())[0]?.staticContacts,
  ];

  await changeStatus("archived");
  turn("2040-03-02T08:00:00Z");
  // A second, active record with the same address, entered a day later. The first one is still
  // archived, and that is what keeps Ana out.
  addPartner(own, customer);
  await send();
  expect([emailsTo(ana).length, emailsTo(bema).length]).toEqual([0, 1]);
  expect(await shown()).toEqual(["unsubscribed", 1]);
  await changeStatus("active");
  await send();
  expect(emailsTo(ana)).toHaveLength(1);
  // The contact’s consent was never rewritten: it reads "opt_in" again as soon as the first record
  // is active, and the audience counts two.
  expect(await shown()).toEqual(["opt_in", 2]);
});

test("a contact who leaves from an invoice’s e-mail stays out under the partner’s next address", async () => {
  const { own, importContacts, issueInvoice, turn, unsubscribe } = await start();
  await importContacts(ana);
  await automate("invoice_issued");
  await issueInvoice(ana);
  turn();
  // The link belongs to an invoice’s e-mail, whose recipient is a partner as well as an address.
  // The refusal therefore has to follow the partner to the next address, and synchronizing creates
  // no contact there.
  await unsubscribe(ana);
  own(partners).change(own(partners).find({ email: ana })?.id ?? 0, { email: bema });
  await marketingApi.synchronizePartners({ audienceName: "Clients", partnerTypes: ["client"] });
  expect(await marketingApi.contacts(bema)).toEqual([]);
});

test("heavy e-mails leave over several turns, and one workspace’s don’t hold back another’s", async () => {
  const { store, outbox, turn } = await start();
  // The café needs the module switched on for the scheduler to send its e-mails.
  ownedBy(store, demo.cafe)(moduleActivations).add({ codeModule: "marketing", active: true });
  for (const own of [demo.epicerie, demo.cafe].map((espaceId) => ownedBy(store, espaceId))) {
    const content = {
      name: "A",
      templateId: 1,
      audienceId: null,
      subject: "A",
      html: "A",
      designJson: {},
      variables: {},
    };
    // Already started, so the scheduler has only the queue to work through and doesn’t queue the
    // campaign again.
    const dates = { scheduledAt: null, startedAt: now() };
    const { campaignId } = own(campaigns).add({ ...content, ...dates, authorId: demo.hanta });
    // The workspace’s number stands in the address, so each call to the outbox tells whose e-mail
    // it was.
    const recipient = { ...person, email: `${own.espaceId}@client.test`, contactId: null };
    for (let count = 0; count < 3; count++) enqueue(own, { campaignId, step: null, recipient, dueAt: now() });
  }
  // Each sending takes 150 ms on the faked clock, which uses up a turn’s time after two e-mails.
  const send = vi.spyOn(outbox, "send").mockImplementation(() => {
    vi.setSystemTime(Date.now() + 150);
  });
  turn();
  expect(send).toHaveBeenCalledTimes(2);
  turn();
  const [first, ...others] = send.mock.calls.map(([{ to }]) => to);
  // Four calls after two turns: two for one workspace, then two for the other, although the first
  // still had one waiting.
  expect(others.map((to) => to === first)).toEqual([true, false, false]);
  send.mockRestore();
  turn();
  // The mock kept its four e-mails out of the outbox, so these two are the remaining ones of the
  // six.
  expect(outbox.all()).toHaveLength(2);
});

test("a failed campaign is sent again without a second line", async () => {
  const { own, draft, turn } = await start();
  const id = await draft([failingAddress]);
  await marketingApi.sendCampaignNow(id);
  // The second press is accepted because the only e-mail failed. It makes the same line due again,
  // hence one recipient and not two.
  await marketingApi.sendCampaignNow(id);
  expect(await newestCampaign()).toMatchObject({ status: "failed", sentCount: 0, totalRecipients: 1 });

  const attempts = () => own(marketingEmails).find({ campaignId: id })?.attempts;
  const attemptsBefore = attempts();
  const { contactId } = own(marketingContacts).find({ email: failingAddress }) ?? expect.fail("No contact");
  // The contact refuses while a retry is still planned. A week later that retry would be long due,
  // yet no attempt is added.
  own(marketingContacts).change(contactId, { consentStatus: "unsubscribed" });
  turn("2040-03-08T00:00:00Z");
  expect(attempts()).toBe(attemptsBefore);
});

// In the first case the template leaves a comment open, which has to be closed before the footer.
// In the second the comment is complete, so nothing is added and the footer goes in front of the
// closing body tag.
test.each([
  ["<p>Bonjour</p><!-- à revoir", "<!-- à revoir--><p"],
  ["<body><!-- relu --><p>Bonjour</p></body>", "<!-- relu --><p>Bonjour</p><p"],
])("the way out follows %s in plain sight", (html, expected) => {
  expect(composeEmail({ subject: "", html }, "Épicerie", "").html).toContain(expected);
});

test("openings and clicks count once, and opening the unsubscribe link alone changes nothing", async () => {
  const { importContacts, draft, linkIn } = await start();
  await importContacts(ana, bema);
  // The data-href must be left alone. The real address is written with entities, which have to be
  // decoded before it is stored, and the é is then percent-encoded.
  const link = '<a data-href="https://autre.test" href="https://exemple.test/?a&#x3D;1&amp;b&#61;é">Voir</a>';
  await marketingApi.sendCampaignNow(await draft([ana, bema], link));
  // Redirects aren’t followed, so that the location can be read and the outside address is never
  // called.
  const visit = (url: string) => fetch(url, { redirect: "manual" });
  for (const url of [linkIn(ana, "open"), linkIn(ana, "open"), linkIn(ana, "unsubscribe")]) await visit(url);
  expect((await visit(linkIn(bema, "links/0"))).headers.get("location")).toBe("https://exemple.test/?a=1&b=%C3%A9");
  // The e-mail has one link, number 0. The other values try a number past the end, the name of an
  // array property and a full address, and none may redirect.
  for (const rank of ["1", "length", "https:%2F%2Fautre.test"])
    expect((await visit(linkIn(ana, "links/0").replace(/0$/, rank))).status).toBe(404);
  expect((await visit(linkIn(ana, "unsubscribe").replace("/emails/", "/emails/x"))).status).toBe(404);

  // Bema only clicked, but a click counts as an opening too: two of two opened, one of two
  // clicked. Ana’s two openings count as one.
  expect(await newestCampaign()).toMatchObject({ openRate: 100, clickRate: 50 });
  expect(await marketingApi.contacts(ana)).toMatchObject([{ consentStatus: "opt_in", openCount: 1, clickCount: 0 }]);
});

test("a contact who is typed in is welcomed once, until the template is deleted, and an import welcomes nobody", async () => {
  const { importContacts, emailsTo, turn } = await start();
  const typeIn = (email: string) => marketingApi.createContact({ ...newContact, email }, crypto.randomUUID());
  await automate("welcome");
  // A second automation with the same trigger and template would welcome everyone twice.
  await expect(automate("welcome")).rejects.toThrow("envoie déjà ce modèle");
  await typeIn(ana);
  // Ana is already a contact and the other address is new, and neither gets a welcome from an
  // import.
  await importContacts(ana, "importe@client.test");
  turn();
  // The automation loses the template of its only step, so it counts as inactive and Bema isn’t
  // welcomed.
  await marketingApi.deleteTemplate(thanksTemplate);
  await typeIn(bema);
  turn();
  expect([ana, bema, "importe@client.test"].map((address) => emailsTo(address).length)).toEqual([1, 0, 0]);
  expect(await marketingApi.automations()).toMatchObject([{ runsCount: 1, status: "inactive" }]);
});

test("an invoice writes to its customer once, and never after a refusal or with the module off", async () => {
  const { issueInvoice, importContacts, emailsTo, turn, unsubscribe, own } = await start();
  await automate("invoice_issued");
  const step = await issueInvoice("Ana@Client.test");
  // Issuing the invoice again gives the same event key, for which the automation has already run.
  await step("back-to-draft");
  await step("issue");
  turn();
  expect(emailsTo(ana)).toMatchObject([{ subject: "Votre facture est prête" }]);
  // Writing to an invoice’s customer doesn’t make them a contact.
  expect(await marketingApi.contacts(ana)).toEqual([]);

  await unsubscribe(ana);
  // An import with consent comes after the refusal and must not undo it, so the next invoice sends
  // nothing.
  await importContacts(ana);
  await issueInvoice(ana);
  const activation = own(moduleActivations).find({ codeModule: "marketing" }) ?? expect.fail();
  // What happens while the module is off is not caught up on: Bema’s invoice gets no e-mail once
  // it is back on.
  own(moduleActivations).change(activation.activationId, { active: false });
  await issueInvoice(bema);
  own(moduleActivations).change(activation.activationId, { active: true });
  turn();
  expect([emailsTo(ana).length, emailsTo(bema).length]).toEqual([1, 0]);
});

test("an unpaid invoice is recalled once, the day after it is due in the workspace", async () => {
  const { issueInvoice, emailsTo, turn } = await start();
  await automate("invoice_overdue");
  await issueInvoice(ana, "2040-03-02");
  // Cancelled, so it has to stay silent although its due date passes as well.
  await (await issueInvoice(bema, "2040-03-02"))("cancel");
  // 23:59 in the workspace, still the day the invoice is due. One minute later it is 3 March
  // there, and the reminder leaves.
  turn("2040-03-02T20:59:00Z");
  expect(emailsTo(ana)).toEqual([]);
  turn("2040-03-02T21:00:00Z");
  expect(emailsTo(ana)).toHaveLength(1);
  // The invoice is still unpaid, but its run is recorded and no second reminder follows.
  turn("2040-03-04T00:00:00Z");
  expect([emailsTo(ana).length, emailsTo(bema).length]).toEqual([1, 0]);

  // A later automation leaves alone what was overdue before it.
  await automate("invoice_overdue", 1);
  // The new automation was created on 4 March and the invoice was due on the 2nd, so it falls
  // before the automation’s first day.
  turn();
  expect(emailsTo(ana)).toHaveLength(1);
});

// The three figures are the e-mails received in total after each of the three turns, so a 1 that
// stays 1 shows that nothing is sent twice.
test.for([
  ["subscription_created", [1, 1, 1]],
  ["subscription_expiring", [0, 1, 1]],
] as const)("%s writes once to the owner of a paid plan", async ([triggerKey, expected]) => {
  const { own, emailsTo, turn } = await start();
  await automate(triggerKey);
  const amounts = { prixAbonnement: 4.5, montantPaye: 18, creditUtilise: 0 };
  // The calendar triggers look only at periods that have a purchase.
  const purchase = { ...amounts, cycleFacturation: "monthly", referencePaiement: "P1" } as const;
  subscribe(own, "Pro", { dateExpiration: inDays(30), purchase });
  // The plan runs out on 31 March and the notice is seven days. On the 22nd that reaches only the
  // 29th, so nothing leaves; on the 24th it reaches the end, and the 25th adds nothing.
  const counts = [22, 24, 25].map((day) => {
    turn(`2040-03-${day}T09:00:00Z`);
    return emailsTo("hanta@brevantil.test").length;
  });
  expect(counts).toEqual(expected);
});
