/*
 * Tests an asset’s detail page from the client’s side: the settings form, the override of its
 * value, transfers, events and recalculation. start builds one oven with everything filled in, so
 * that each test can change or empty a single thing. save repeats what the form does, from reading
 * the asset to sending the changes, and writes shows which lines that left in the financial
 * history.
 */
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import * as v from "valibot";
import { expect, test } from "vitest";
import { assetsApi } from "@/modules/assets/assetsApi";
import {
  type AssetSettingsForm,
  assetSettingsFormFromAsset,
  assetSettingsSchema,
  saveAssetSettings,
} from "@/modules/assets/fiche/settings/assetSettings";
import { assetTypeDefaults } from "@/modules/assets/records/assetType";
import { assetCategoryDefaults } from "@/modules/assets/records/category";
import type { AssetEventType } from "@/modules/assets/records/words";
import { assetCategories, assets, assetTypes } from "../collections";
import { addAsset } from "../registre/assetWrites";

/** An oven with a category, a place, an owner and an override, and its settings form. */
const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const own = platform.own();
  const typeId = own(assetTypes).add({ ...assetTypeDefaults, name: "Fours", isDefault: false }).id;
  const categoryId = own(assetCategories).add({ ...assetCategoryDefaults, typeId, isDefault: false }).id;
  const { uid } = addAsset(own, {
    name: "Four",
    typeId,
    categoryId,
    locationId: demo.boutique,
    ownerId: demo.hanta,
    purchaseDate: "2024-01-31",
    purchasePrice: 9000,
    valueOverrideAmount: 1500,
    valueOverrideReason: "Expertise",
  });
  const read = () => assetsApi.detail(uid);
  // Reads the asset again at each call, so a second save starts from what the first one stored.
  // Parsing comes before sending: a value that the schema refuses causes no write.
  const save = async (changes: Partial<AssetSettingsForm>) => {
    const { asset } = await read();
    // Another server may send the amount as a decimal text.
    Object.assign(asset, { valueOverrideAmount: `${asset.valueOverrideAmount}.00` });
    // The text "1500.00" must not pass for a new amount. If it did, a mere change of name would
    // post an override as well.
    const settings = v.parse(assetSettingsSchema, { ...assetSettingsFormFromAsset(asset), ...changes });
    await saveAssetSettings(asset, settings);
  };
  // Turns the history round to the oldest first and drops the line that was there before any save,
  // so an untouched asset gives an empty list.
  const writes = async () =>
    (await read()).financialHistory
      ?.map(({ eventType }) => eventType)
      .reverse()
      .slice(1);
  return { own, uid, read, save, writes };
};

// Each row gives the changes, part of the asset as stored, and the history lines in order. An
// override is posted before the rest of the update. An amount of "0" is a real override that makes
// the asset worth 0, and an emptied declining rate is stored as 0, while the category, owner and
// place become null.
test.for<[Partial<AssetSettingsForm>, object, string[]]>([
  [{ name: "Four à pain" }, { name: "Four à pain", currentValue: 1500 }, ["asset_update"]],
  [{ valueOverrideReason: "Vente" }, { valueOverrideReason: "Vente" }, ["value_override", "asset_update"]],
  [{ valueOverrideAmount: "0" }, { currentValue: 0 }, ["value_override", "asset_update"]],
  [{ typeId: 1, categoryId: null }, { typeId: 1, categoryId: null }, ["asset_update"]],
  [
    {
      categoryId: null,
      ownerId: null,
      locationId: null,
      decliningRate: null,
      residualValueRate: 41.67,
    },
    {
      categoryId: null,
      ownerId: null,
      locationId: null,
      decliningRate: 0,
      residualValueRate: 41.67,
    },
    ["asset_update"],
  ],
])("the settings %j are stored as %j", async ([changes, stored, history]) => {
  const { read, save, writes } = await start();
  await save(changes);
  expect((await read()).asset).toMatchObject(stored);
  expect(await writes()).toEqual(history);
});

// The last check shows that none of the three refusals left a partial write behind. A reason made
// only of spaces counts as empty.
test("what can’t be taken away is refused when it is emptied, and an override without its reason", async () => {
  const { save, writes } = await start();
  await expect(save({ usefulLifeMonths: null })).rejects.toHaveProperty(["fieldErrors", "usefulLifeMonths"]);
  await expect(save({ valueOverrideAmount: "" })).rejects.toHaveProperty(["fieldErrors", "valueOverrideAmount"]);
  await expect(save({ valueOverrideReason: "  " })).rejects.toThrow("La raison est obligatoire");
  expect(await writes()).toEqual([]);
});

test("an override is posted once when the update is retried", async () => {
  const { save, writes } = await start();
  // A code that another asset already holds makes the update fail after its override has been
  // posted.
  const { code } = (await assetsApi.detail("vitrine")).asset;
  await expect(save({ valueOverrideAmount: "2000", code })).rejects.toThrow("Un autre asset porte déjà");
  // The asset read here already has the override of 2000, so only the update is sent. The history
  // therefore holds a single override line.
  await save({ valueOverrideAmount: "2000" });
  expect(await writes()).toEqual(["value_override", "asset_update"]);
});

test("a place and an owner that change in the settings leave their transfer and their line in the timeline", async () => {
  const { read, save } = await start();
  // Three saves, each changing one thing. The new name moves nothing, so only two transfers are
  // expected.
  await save({ ownerId: null });
  await save({ locationId: demo.entrepot });
  await save({ name: "Four à pain" });
  const { transfers, events = [] } = await read();
  const nobody = { fromOwnerEmail: null, toOwnerEmail: null };
  const nowhere = { fromLocationName: null, toLocationName: null };
  // Transfers come with the latest first, whereas the events below start from the oldest.
  expect(transfers).toMatchObject([
    {
      ...nobody,
      fromLocationName: expect.stringContaining("Boutique"),
      toLocationName: expect.stringMatching(/^Entrepôt/),
    },
    { ...nowhere, fromOwnerEmail: "hanta@brevantil.test", toOwnerEmail: null },
  ]);
  expect(events.map(({ title }) => title)).toEqual([
    "Achat du bien",
    expect.stringMatching(/^Fin d’affectation : Hanta/),
    expect.stringMatching(/^Transfert vers Entrepôt/),
  ]);
});

// A sale changes the status. An asset already stolen keeps its own, one that stands for a stock
// stays active when a piece is lost, and a breakdown changes nothing.
test.for<[AssetEventType, object, string]>([
  ["vente", {}, "sold"],
  ["mise_au_rebut", { status: "stolen" }, "stolen"],
  ["perte", { stockTracking: true }, "active"],
  ["panne", {}, "active"],
])("after the event %j, an asset with %j is %j", async ([eventType, before, status]) => {
  const { uid, own, read } = await start();
  // Written straight to the collection, so this preparation skips changeAsset and its checks.
  own(assets).change(own(assets).find({ uid })?.id ?? 0, before);
  const event = { eventType, title: "Départ", description: "", cost: null, eventDate: "2024-11-15" };
  await assetsApi.createEvent(uid, event, crypto.randomUUID());
  expect((await read()).asset).toMatchObject({ status });
});

test("an event without a date is today’s; its cost joins the TCO, and a recalculation is recorded", async () => {
  const { uid, writes, own } = await start();
  const today = todayOf(own);
  const event = { eventType: "maintenance", title: "Ramonage", description: "", eventDate: "" } as const;
  // Has neither a cost nor a change of status, so it appears in the timeline but leaves no line in
  // the financial history.
  await assetsApi.createEvent(uid, { ...event, cost: null }, crypto.randomUUID());
  await assetsApi.createEvent(uid, { ...event, cost: 250 }, crypto.randomUUID());
  const { financial, events = [] } = await assetsApi.recalculate(uid);
  // The purchase price of 9000 plus the 250 of the second event.
  expect(financial).toMatchObject({ maintenanceCosts: 250, tco: 9250 });
  expect(events.map(({ eventDate }) => eventDate)).toEqual(["2024-01-31", today, today]);
  expect(await writes()).toEqual(["maintenance_event", "financial_recalculation"]);
});
