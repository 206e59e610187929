/*
 * Exercises deals, activities and pipelines through `crmApi`, on top of the demo records. Each
 * test gets a fresh platform from `start`, signed in as Hanta, with the open “Confitures” deal of
 * a prospect at hand. Records are found by words from their demo titles, so rewording the demo
 * data can break a test. Sending back a record as it was read also sends its revision, which is
 * why the order of successful writes matters within a test.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { parseInput } from "@/core/records/inputs";
import { crmApi } from "@/modules/crm/crmApi";
import { type CrmActivityInput, crmActivityInputSchema } from "@/modules/crm/records/activity";
import { type CrmOpportunityInput, crmOpportunityStages } from "@/modules/crm/records/opportunity";
import type { CrmRecordQuery } from "@/modules/crm/records/recordQuery";
import { partners } from "../../business/partenaires/partnerRecords";
import { addActivity } from "./activities";

/**
 * `expect.unreachable` throws, so an empty list fails the test here instead of passing undefined
 * on.
 */
const first = <Item>([item]: Item[]) => item ?? expect.unreachable("The list is empty.");
const findDeal = async (search: string) => first((await crmApi.opportunities({ search })).items);
const findActivity = async (search: string) => first((await crmApi.activities({ search })).items);
const requestKey = () => crypto.randomUUID();

const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  return { ...platform, deal: await findDeal("Confitures"), pipeline: first(await crmApi.pipelines()) };
};

/**
 * Reads the deal anew, so the body carries its current revision. The stage id is cleared because
 * the old one would not fit a new category; the server then picks a stage itself.
 */
const changeDeal = async (search: string, changes: Partial<CrmOpportunityInput>) => {
  const before = await findDeal(search);
  await crmApi.updateOpportunity(before.id, { ...before, pipelineStageId: null, ...changes });
  return findDeal(search);
};

test("deals and activities are filtered, ordered and paged", async () => {
  const { deal } = await start();
  const deals = async (query: CrmRecordQuery) => (await crmApi.opportunities(query)).items.map(({ title }) => title);
  const actions = async (query: CrmRecordQuery) => (await crmApi.activities(query)).items.map(({ title }) => title);
  for (const stage of crmOpportunityStages) expect(await deals({ stage })).not.toEqual([]);
  // The word is not in the deal’s title: the match comes from its contact.
  expect(await deals({ search: "tsara" })).toEqual([deal.title]);
  expect(await deals({ partnerId: deal.partnerId })).toEqual([deal.title]);
  expect(await deals({ pipelineId: 99 })).toEqual([]);
  // Its only activity is cancelled.
  expect(await deals({ unattended: "true", assigneA: demo.hanta })).toEqual(["Vanille et poivre pour La Réunion"]);
  // Skipping 14 of 15 leaves a single row, the closed deal with the lowest id, which is the first
  // entry of the demo table.
  expect(await crmApi.opportunities({ offset: 14, limit: 5 })).toMatchObject({ items: [{ stage: "won" }], total: 15 });
  expect(await actions({ overdue: "true", assigneA: demo.noro })).toEqual([
    "Relancer au sujet de la proposition",
    "Déposer le nouveau catalogue",
  ]);
  // The first one is a call by its type only.
  expect(await actions({ search: "appel" })).toEqual([
    "Estimer les volumes de farine",
    "Dossier de l’appel d’offres envoyé",
    "Premier appel",
  ]);
  // The latest of the done activities, at six days ago.
  expect(await actions({ activityStatus: "done", limit: 1 })).toEqual(["Fermeture pendant les vacances"]);
});

test("a won deal makes its prospect a client, and keeps its closing date until it is reopened", async () => {
  const { deal, own } = await start();
  // Made inactive first, so that `actif: true` after the win can only come from the conversion.
  own()(partners).change(deal.partnerId, { actif: false });
  const prospect = await crmApi.partenaire(deal.partnerId);
  const won = await changeDeal(deal.title, { stage: "won", outcomeReason: "Signé" });
  expect(won).toMatchObject({ probability: 100, closedAt: expect.any(String) });
  const client = await crmApi.partenaire(deal.partnerId);
  expect(client).toMatchObject({ type: "client", status: "active", actif: true, opportunityAmount: 0 });
  expect(client.revision).not.toBe(prospect.revision);
  // `deal` was read before the win and still holds the old revision, so it is refused.
  await expect(crmApi.updateOpportunity(deal.id, deal)).rejects.toThrow("Quelqu’un a modifié");

  const { closedAt } = await findDeal("rentrée");
  // Only the amount changes and the deal stays won, so the closing date from the demo must
  // survive.
  expect(await changeDeal("rentrée", { expectedAmount: 4.35 })).toMatchObject({ closedAt });
  expect(await changeDeal("rentrée", { stage: "negotiation" })).toMatchObject({
    probability: 100,
    closedAt: null,
    outcomeReason: null,
  });
});

test("a repeated request key creates one deal and one activity", async () => {
  const { deal } = await start();
  const newDeal = { ...deal, title: "Double", requestKey: requestKey() };
  const interactionDate = "2025-03-01T09:30:00+03:00";
  // Spread order decides the result: title, contact and assignee come from the new deal, the deal
  // link from “Premier appel”, and the last key replaces the deal’s own. That is why the link
  // shows the original deal’s title and not “Double”.
  const activity = { ...(await findActivity("Premier appel")), ...newDeal, interactionDate, requestKey: requestKey() };
  // The second round repeats both keys and must add nothing.
  for (const _ of [1, 2]) await Promise.all([crmApi.createOpportunity(newDeal), crmApi.createActivity(activity)]);
  expect((await crmApi.opportunities({ search: "Double" })).total).toBe(1);
  expect((await crmApi.activities({ search: "Double" })).items).toMatchObject([
    { interactionDate: "2025-03-01T06:30:00.000Z", opportunityTitle: deal.title },
  ]);
});

test("an unsound deal or activity is refused at its field", async () => {
  const { deal, own } = await start();
  const other = first((await crmApi.createPipeline({ name: "Maintenance" }, requestKey())).slice(-1));
  // Has the same category as the deal’s stage, so the refusal can only be due to the other
  // pipeline.
  const otherStage = first(other.stages.filter(({ stage }) => stage === deal.stage));
  const stranger = await findDeal("Pause café");
  const supplier = first(await crmApi.partners({ type: "fournisseur" }));
  const activity = await findActivity("Premier appel");
  // A new key for each attempt, so that none is taken for a repeat of an earlier one.
  const create = (changes: Partial<CrmOpportunityInput>) =>
    crmApi.createOpportunity({ ...deal, ...changes, requestKey: requestKey() });
  const update = (changes: Partial<CrmOpportunityInput>) => crmApi.updateOpportunity(deal.id, { ...deal, ...changes });
  const edit = (changes: Partial<CrmActivityInput>) => crmApi.updateActivity(activity.id, { ...activity, ...changes });

  // None of these writes succeeds, so the revisions in `deal` and `activity` stay current and each
  // case fails for its own reason. Sending stage "new" alone, for instance, leaves the stage id of
  // the proposal in the body, and the two no longer agree.
  const cases: [field: string, () => Promise<unknown>][] = [
    ["partnerId", () => create({ partnerId: supplier.id })],
    ["assigneA", () => create({ assigneA: demo.solo })],
    ["pipelineStageId", () => create({ pipelineStageId: otherStage.id })],
    ["pipelineStageId", () => update({ stage: "new" })],
    ["outcomeReason", () => update({ stage: "lost", pipelineStageId: null, outcomeReason: "  " })],
    ["partnerId", () => update({ partnerId: stranger.partnerId })],
    ["pipelineId", () => update({ pipelineId: other.id, pipelineStageId: otherStage.id })],
    ["assigneA", () => edit({ activityStatus: "planned", assigneA: null })],
    ["opportunityId", () => edit({ opportunityId: stranger.id })],
  ];
  for (const [field, send] of cases) await expect(send(), field).rejects.toHaveProperty(`fieldErrors.${field}`);

  // Accepted because the activity is done; the planned one without an assignee was refused above.
  // This save raises the revision, so the same copy is stale on the next line.
  await edit({ assigneA: null });
  await expect(edit({})).rejects.toThrow("Quelqu’un a modifié");
  const change = (sourceModule: string) => {
    // Added directly, as the input has no field for `sourceModule`. Activities made by the CRM
    // itself can be edited, those of another module cannot.
    const automatic = addActivity(own(), parseInput(crmActivityInputSchema, activity), sourceModule);
    return crmApi.updateActivity(automatic.id, { ...automatic, activityStatus: "done" });
  };
  await change("crm");
  await expect(change("ventes")).rejects.toThrow("créée par un autre module");
});

test("stages are added, renamed and reordered, but never dropped or moved to another category", async () => {
  const { pipeline } = await start();
  const { id } = pipeline;
  await expect(crmApi.createPipeline({ name: "pipeline PRINCIPAL" }, requestKey())).rejects.toThrow(
    "porte déjà ce nom",
  );
  // Position 3 already belongs to “Proposition”; the newer stage goes in front of it.
  const trial = { stage: "qualified", label: "Essai", position: 3 } as const;
  const { stages } = first(await crmApi.addPipelineStage(id, trial, requestKey()));
  expect(stages.slice(1, 4).map(({ label }) => label)).toEqual(["Qualifiée", "Essai", "Proposition"]);

  const withTrial = (changes: object) => stages.map((one) => (one.label === "Essai" ? { ...one, ...changes } : one));
  // The three lists fail in different ways: one lacks the trial stage, one changes its category,
  // and one replaces its id with an unknown one.
  for (const refused of [pipeline.stages, withTrial({ stage: "won" }), withTrial({ id: 999 })])
    await expect(crmApi.savePipelineStages(id, { stages: refused })).rejects.toThrow("ont changé entre-temps");
  // Position 50 leaves a gap and simply sorts last.
  const saved = await crmApi.savePipelineStages(id, { stages: withTrial({ label: "Dégustation", position: 50 }) });
  expect(first(saved).stages.at(-1)).toMatchObject({ label: "Dégustation", stage: "qualified" });
});
