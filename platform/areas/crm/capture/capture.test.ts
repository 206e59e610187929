/*
 * Covers the way from a public form to a lead: who gets it, what is refused, what the token opens,
 * how the page answers and which follow-ups are planned. start prepares a new platform with one
 * form and returns helpers bound to its token. The tests act as a visitor through those helpers,
 * then read the stored records through own.
 */
import { membres } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import { moduleActivations } from "@platform/core/modules";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { crmApi } from "@/modules/crm/crmApi";
import type { CrmAutomationEvent, CrmCaptureAssignment } from "@/modules/crm/records/capture";
import { addContact, allContacts } from "../contacts/contactRecords";
import { addOpportunity } from "../suivi/opportunities";
import { activities } from "../suivi/suiviRecords";
import { captureForms } from "./captureForms";

const lead = { name: "Lova Rasoa", email: "lova@exemple.mg", consent: true };

const start = async (assignment: CrmCaptureAssignment = "unassigned", fixedAssigneeId: number | null = null) => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const own = platform.own();
  // The token comes back in this answer alone, so it has to be kept here for the visitor's
  // address. The form's name holds a bold tag, so the later check that the page contains none
  // covers the title as well as the typed text.
  const { form, token } = await crmApi.createCaptureForm(
    { name: "Site <b>", assignment, fixedAssigneeId },
    crypto.randomUUID(),
  );
  const path = `/api/crm/public/forms/${token}`;
  const visitor = platform.openDevice();
  return {
    own,
    form,
    token,
    open: () => visitor.send(`GET ${path}`),
    // Posts as a website's server would and gives the parsed answer, or a text such as "400
    // invalidPayload" for a refusal. submitPage posts as the browser's form does, and gives the
    // raw response with its status and page.
    submit: (body: object = lead) => visitor.call(`POST ${path}`, body),
    submitPage: (fields: Record<string, string>) =>
      visitor.send(`POST ${path}`, String(new URLSearchParams(fields)), {
        "content-type": "application/x-www-form-urlencoded",
      }),
    // receiveLead stores the form's name as the lead source, which tells these leads from contacts
    // that were there before.
    leads: () => allContacts(own).filter(({ leadSource }) => leadSource === form.name),
  };
};

const { hanta, noro } = demo;

// Each row holds the mode, the fixed member and the assignee expected for each submission. The
// round robin starts at the lowest id, hanta, goes on to noro, then starts again. The second fixed
// row expects nobody because noro loses the CRM below, after the form was created.
test.each([
  // Mamy may only read the CRM, and Tiana can’t open it.
  ["round_robin", null, [hanta, noro, hanta]],
  ["fixed", hanta, [hanta, hanta]],
  ["fixed", noro, [null]],
  ["fixed", null, [null]],
  ["unassigned", noro, [null]],
] as const)("%s (%s) assigns its leads to %j", async (assignment, fixedAssigneeId, assignees) => {
  const { own, submit, leads } = await start(assignment, fixedAssigneeId);
  // A lead outlives the right of the member who was to get it.
  if (assignment === "fixed")
    for (const { espaceMembreId } of own(membres).where({ utilisateurId: noro }))
      own(membres).change(espaceMembreId, { role: "employe" });
  // One submission at a time: each choice depends on the last assignee that the previous one
  // stored.
  for (const _ of assignees) await submit();
  expect(leads().map(({ assigneA }) => assigneA)).toEqual(assignees);
  // The form made by start is the last one listed. Leads that went to nobody are counted too.
  expect((await crmApi.captureForms()).at(-1)?.submitted).toBe(assignees.length);
});

test("a submission without a way to answer, without consent or from a robot creates nothing", async () => {
  const { submit, leads } = await start();
  // The base lead has no telephone, so taking its e-mail away leaves no means to answer. The
  // website field is hidden on the page, so a person leaves it empty.
  for (const fault of [{ email: null }, { consent: false }, { website: "x" }])
    expect(await submit({ ...lead, ...fault })).toBe("400 invalidPayload");
  expect(leads()).toEqual([]);
});

test("the token is never kept, and opens nothing while the form or the module is off", async () => {
  const { own, form, token, open, submit } = await start();
  expect(JSON.stringify(own(captureForms).all())).not.toContain(token);
  expect((await crmApi.captureForms()).at(-1)).toEqual({ ...form, submitted: 0 });
  expect(Object.keys(form)).not.toContain("tokenHash");

  // Tries the page and the JSON post together, since both must open and close with the form.
  const answers = async () => [(await open()).status, await submit()];
  await crmApi.setCaptureFormActive(form.id, false);
  expect(await answers()).toEqual([404, "404 invalidReference"]);
  await crmApi.setCaptureFormActive(form.id, true);
  expect(await answers()).toEqual([200, { saved: true }]);
  // The form itself is active again at this point, so the last 404 can only come from the module.
  for (const { activationId } of own(moduleActivations).where({ codeModule: "crm" }))
    own(moduleActivations).change(activationId, { active: false });
  expect(await answers()).toEqual([404, "404 invalidReference"]);
});

test("the page gives a refused text back escaped, and takes a double press once", async () => {
  const { submitPage, leads } = await start();
  // No e-mail and no telephone, so the first post is refused. The request key stays the same in
  // the later posts: a refused attempt must not use it up.
  const typed = { name: '"><b>', message: "</textarea><b>", consent: "true", requestKey: crypto.randomUUID() };
  const refused = await (await submitPage(typed)).text();
  expect(refused).toContain("Une coordonnée est requise.");
  expect(refused).toContain('value="&quot;&gt;&lt;b&gt;"');
  expect(refused).not.toContain("<b>");

  // Both presses carry one request key and are sent without waiting for each other. Each visitor's
  // browser is redirected, but a single lead is stored.
  const presses = await Promise.all([1, 2].map(() => submitPage({ ...typed, telephone: "034 12 345 67" })));
  expect(presses.map(({ status }) => status)).toEqual([303, 303]);
  expect(leads()).toMatchObject([{ type: "prospect", status: "new", name: typed.name, notes: typed.message }]);
});

test("each active rule plans its follow-up for its own event, after its delay", async () => {
  const { own } = await start();
  // Rules that exist already would plan follow-ups of their own and break the exact lists expected
  // below.
  for (const { id } of await crmApi.automationRules()) await crmApi.setAutomationRuleActive(id, false);
  const addRule = (event: CrmAutomationEvent, title: string, delayMinutes: number) =>
    crmApi.createAutomationRule({ event, title, delayMinutes, active: true }, crypto.randomUUID());
  await addRule("lead_created", "Appeler", 90);
  await addRule("opportunity_created", "Chiffrer", 0);
  const planned = (partnerId: number) => own(activities).where({ partnerId });

  // A contact that is not a prospect sets off no lead rule.
  expect(planned(addContact(own, { name: "Client", type: "client" }).id)).toEqual([]);
  const { id: partnerId, dateCreation } = addContact(own, { name: "Prospect", type: "prospect" }, { assigneA: noro });
  const deal = addOpportunity(own, {
    ...{ partnerId, title: "Riz", stage: "new", expectedAmount: 1, probability: 0, assigneA: hanta },
    ...{ pipelineId: null, pipelineStageId: null, expectedCloseDate: null, outcomeReason: null, notes: null },
  });
  const followUp = { interactionType: "follow_up", activityStatus: "planned", sourceModule: "crm" };
  // The lead's follow-up goes to the contact's member, noro, and the deal's to the deal's member,
  // hanta. Only the second one carries the deal's id.
  expect(planned(partnerId)).toMatchObject([
    { ...followUp, title: "Appeler", assigneA: noro, opportunityId: null },
    { ...followUp, title: "Chiffrer", assigneA: hanta, opportunityId: deal.id },
  ]);
  // Index 0 is the follow-up of the 90-minute rule, as the list above has established. With a
  // precision of 0 digits the difference may be off by less than half a minute, which covers the
  // time between the two records.
  const delay = Date.parse(planned(partnerId)[0]?.interactionDate ?? "") - Date.parse(dateCreation);
  expect(delay / 60_000).toBeCloseTo(90, 0);
});
