/*
 * Checks the CRM dashboard, reports, goals and exports against a handful of records small enough
 * to add up by hand. Each test calls `start`, which boots a test platform, becomes Hanta in the
 * café and writes contacts and deals straight through `own`; the figures are then read back
 * through `crmApi`. The totals in the assertions all derive from the `deals` table, so a changed
 * amount, stage, assignee or closing date there moves the expectations of several tests at once.
 */
import { espaces } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import { moduleActivations } from "@platform/core/modules";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { crmApi } from "@/modules/crm/crmApi";
import { type CrmOpportunityStage, isClosedStage } from "@/modules/crm/records/opportunity";
import { partners } from "../../business/partenaires/partnerRecords";
import { addContact } from "../contacts/contactRecords";
import { addActivity } from "../suivi/activities";
import { addOpportunity } from "../suivi/opportunities";

const { hanta } = demo;

/** In Antananarivo the first moment is still January, and the second is already February. */
const deals: [CrmOpportunityStage, amount: number, assigneA: number | null, closedAt?: string][] = [
  ["won", 500, hanta, "2024-01-31T20:59:00.000Z"],
  ["won", 0.1, hanta, "2024-01-31T21:00:00.000Z"],
  ["won", 0.2, null, "2024-02-15T12:00:00.000Z"],
  ["lost", 70, hanta, "2024-02-15T12:00:00.000Z"],
  ["cancelled", 9, hanta, "2024-02-15T12:00:00.000Z"],
  ["proposal", 1000, hanta],
];

/** The Café, whose CRM holds nothing but these records. */
const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta", demo.cafe);
  const own = platform.own(demo.cafe);
  // Leaves the café with one `crm` activation, an active one, whatever it held before.
  for (const { activationId } of own(moduleActivations).where({ codeModule: "crm" }))
    own(moduleActivations).remove(activationId);
  own(moduleActivations).add({ codeModule: "crm", active: true });

  // Each contact has its own part in the totals. Hôtel carries all the deals, Crèche has the same
  // source as Hôtel under another spelling, and Ancien is inactive and dates from 2020, which
  // keeps it out of the dashboard’s total of 2.
  const client = addContact(own, { name: "Hôtel", type: "client" }, { leadSource: "Marché", tags: ["VIP", "gros"] });
  addContact(own, { name: "Crèche", type: "prospect" }, { leadSource: "marche" });
  addContact(own, { name: "Ancien", type: "client", actif: false, dateCreation: "2020-01-01T00:00:00.000Z" });
  for (const [stage, expectedAmount, assigneA, closedAt] of deals) {
    const blank = { pipelineId: null, pipelineStageId: null, expectedCloseDate: null, notes: null };
    const outcomeReason = isClosedStage(stage) ? "Prix" : null;
    const deal = { partnerId: client.id, title: "Riz", stage, expectedAmount, probability: 25, assigneA };
    // Written without the input schema, so the shape must already be right. The open deal has no
    // `closedAt`; the default then applies, but an open stage is stored with null anyway.
    addOpportunity(own, { ...blank, ...deal, outcomeReason }, closedAt);
  }
  return { ...platform, own };
};

test("the dashboard and the reports add up the workspace’s own records", async () => {
  await start();
  const dashboard = await crmApi.dashboard();
  // Only the open deal counts in `amount`, and 25 % of its 1000 gives the weighted 250. The won
  // total is 500 + 0.1 + 0.2, of which 0.2 belongs to nobody.
  expect(dashboard).toMatchObject({
    ...{ total: 2, clients: 1, prospects: 1, currency: "MGA" },
    ...{ amount: 1000, weightedAmount: 250, wonAmount: 500.3, won: 3, lost: 1, unattendedOpportunities: 1 },
    team: [
      { assigneA: hanta, open: 1, amount: 1000, wonAmount: 500.1 },
      { assigneA: null, name: null, open: 0, amount: 0, wonAmount: 0.2 },
    ],
  });
  expect(dashboard.monthlyAcquisition.map(({ total }) => total)).toEqual([...Array(11).fill(0), 2]);

  const report = async (dimension: Parameters<typeof crmApi.report>[0]) =>
    (await crmApi.report(dimension)).rows.map(({ label, count, amount }) => `${label} ${count} ${amount}`);
  expect(await report("stage")).toEqual(["Proposition 1 1000", "Gagnée 3 500.3", "Perdue 1 70", "Annulée 1 9"]);
  // Hanta’s five deals count whatever their outcome: 500 + 0.1 + 70 + 9 + 1000 = 1579.1.
  expect(await report("assignee")).toEqual([expect.stringMatching(/^Hanta .* 5 1579.1$/), "Non affecté 1 0.2"]);
  expect(await report("source")).toEqual(["Marché 2 1579.3", "Non renseignée 1 0"]);
  expect(await report("status")).toEqual(["Actif 1 1579.3", "Nouveau 1 0", "Inactif 1 0"]);
});

test("a goal counts what its owner won in the workspace’s month, and is never overwritten unseen", async () => {
  const { store } = await start();
  const goal = { period: "2024-02", assigneA: hanta, targetAmount: 10, revision: null };
  await crmApi.saveGoal(goal);
  await crmApi.saveGoal({ ...goal, assigneA: null });
  await expect(crmApi.saveGoal(goal)).rejects.toThrow("déjà un objectif");
  await expect(crmApi.saveGoal({ ...goal, assigneA: demo.solo })).rejects.toThrow("membre actif");

  // Hanta’s goal is second in the list, after the one without an assignee. The next save uses up
  // this revision, so sending it again must fail.
  const revision = (await crmApi.goals(goal.period))[1]?.revision ?? null;
  await crmApi.saveGoal({ ...goal, targetAmount: 20, revision });
  await expect(crmApi.saveGoal({ ...goal, revision })).rejects.toMatchObject({ code: "concurrentUpdate" });
  expect(await crmApi.goals(goal.period)).toMatchObject([
    { assigneA: null, targetAmount: 10, wonAmount: 0.3 },
    { assigneA: hanta, targetAmount: 20, wonAmount: 0.1 },
  ]);

  // With a time zone that does not exist, the deal closed at 21:00 UTC on 31 January no longer
  // falls in February. The shared goal drops from 0.3 to 0.2, and Hanta’s from 0.1 to 0.
  store(espaces).change(demo.cafe, { fuseauHoraire: "Nulle/Part" });
  expect(await crmApi.goals(goal.period)).toMatchObject([{ wonAmount: 0.2 }, { wonAmount: 0 }]);
});

test("an export speaks French, at the workspace’s hour", async () => {
  const { own } = await start();
  const { id: partnerId } = own(partners).find({ name: "Hôtel" }) ?? expect.fail();
  const activity = { partnerId, opportunityId: null, title: "Relancer", body: null, assigneA: hanta };
  const interactionDate = "2027-01-21T22:30:00Z";
  addActivity(own, { ...activity, interactionType: "follow_up", activityStatus: "planned", interactionDate });
  expect((await crmApi.exportData("activities")).rows).toMatchObject([
    { type: "Relance", statut: "À faire", date: "22/01/2027 01:30" },
  ]);
  expect((await crmApi.exportData("opportunities")).rows.at(-1)).toMatchObject({
    stage: "Proposition",
    echeance: null,
  });
});

test("an export past 5000 rows says that it is cut, and holds the newest", async () => {
  const { own, store } = await start();
  const addClients = (count: number) =>
    store.transaction(() => Array.from({ length: count }, () => addContact(own, { name: "A", type: "client" })));
  // With the three contacts from `start` this makes exactly 5000 rows, the largest export that is
  // still whole.
  addClients(4997);
  const whole = await crmApi.exportData("partners");
  expect(whole.rows[0]).toMatchObject({ name: "Hôtel", tags: "VIP, gros", responsable: null });
  addClients(1);
  const cut = await crmApi.exportData("partners");
  expect([whole.rows.length, whole.limited, cut.rows.length, cut.limited]).toEqual([5000, false, 5000, true]);
  // Hôtel, the first one added, is the row that fell out. Ancien has an older `dateCreation`, so
  // age here goes by the order of adding.
  expect(cut.rows[0]).toMatchObject({ name: "Crèche" });
});
