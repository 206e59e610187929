/*
 * Checks the asset register from creation to the books, partly through the client API and partly
 * through direct writes. Each test begins with start, which boots a test platform, signs hanta in
 * and adds a fresh asset type, so the references and filtered lists it checks don't depend on
 * other assets. Calls to assetsApi cover input parsing and field errors, while addAsset and
 * changeAsset set up or alter records without a request. Results are then read from the response,
 * the collections or the posted accounting lines.
 */
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { nextNumber } from "@platform/core/numbering";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { parseInput } from "@/core/records/inputs";
import { assetsApi } from "@/modules/assets/assetsApi";
import { type AssetListQuery, assetCreateSchema } from "@/modules/assets/records/asset";
import { assetTypeDefaults } from "@/modules/assets/records/assetType";
import { assetCategoryDefaults } from "@/modules/assets/records/category";
import { accountingApi } from "@/modules/comptabilite/accountingApi";
import { partners } from "../../business/partenaires/partnerRecords";
import { postedLines } from "../../comptabilite/books/balances";
import { assetCategories, assets, assetTypes } from "../collections";
import { addAsset, changeAsset } from "./assetWrites";

const start = async () => {
  const platform = await startTestPlatform();
  const hanta = platform.become("hanta");
  const own = platform.own();
  const type = { ...assetTypeDefaults, name: "Fours", codePrefix: "FAC", nextNumberPadding: 2, isDefault: false };
  const typeId = own(assetTypes).add(type).id;
  // The last day of a long month is chosen so that adding months has to cope with shorter ones.
  const oven = { name: "Four", typeId, purchaseDate: "2024-01-31", purchasePrice: 900_000 };
  // The changes are spread last, so a test can replace any of the defaults, including the type.
  const create = (changes: object = {}) =>
    assetsApi.create(
      parseInput(assetCreateSchema, { ...oven, conditionStatus: "new", status: "active", ...changes }),
      crypto.randomUUID(),
    );
  /** Account and balance of each line posted for the asset. */
  const booked = (assetId: number) =>
    postedLines(own)
      .filter(({ entry }) => entry.sourceModule === "assets" && entry.sourceEntityId === assetId)
      .map(({ account, debit, credit }) => [account.code, debit - credit]);
  return { hanta, own, oven, create, booked };
};

test("a new asset takes the next free reference and the defaults of its category and type", async () => {
  const { own, oven, create } = await start();
  // The year in a reference is today's, not that of the purchase in 2024.
  const stem = `FAC-${todayOf(own).slice(0, 4)}`;
  const defaults = { defaultDepreciationMonths: 24, defaultWarrantyMonths: 13, isDefault: false };
  const categoryId = own(assetCategories).add({ ...assetCategoryDefaults, ...defaults, typeId: oven.typeId }).id;
  // Reading the counter also advances it. The reading at the end must be just one higher, which
  // shows that the assets numbered in between took nothing from this sequence.
  const lastInvoice = Number(nextNumber(own, stem).slice(-4));

  // Thirteen months after 31 January 2024 falls in February 2025, which has no 31st, so the
  // warranty ends on the 28th. The zero location and the blank brand must come back as null.
  expect(await create({ categoryId, locationId: 0, brand: " " })).toMatchObject({
    code: `${stem}-01`,
    usefulLifeMonths: 24,
    residualValueRate: 5,
    warrantyStartDate: "2024-01-31",
    warrantyEndDate: "2025-02-28",
    locationId: null,
    brand: null,
    currency: "MGA",
  });
  // Taking 02 by hand makes the next creation skip to 03. That one has no category, hence the 60
  // months and no warranty end.
  addAsset(own, { ...oven, code: `${stem}-02` });
  expect(await create()).toMatchObject({ code: `${stem}-03`, usefulLifeMonths: 60, warrantyEndDate: null });
  expect(Number(nextNumber(own, stem).slice(-4))).toBe(lastInvoice + 1);
});

test("what doesn’t belong is refused under its field", async () => {
  const { own, oven, create } = await start();
  // Each key is the field that must carry the error, and its value is the change that provokes it.
  // Category 1, for instance, isn't one of the type that start has just added.
  const refused = {
    typeId: { typeId: 999 },
    categoryId: { categoryId: 1 },
    locationId: { locationId: demo.salle },
    purchaseDate: { purchaseDate: "2106-01-31" },
    warrantyEndDate: { warrantyStartDate: "2024-02-01", warrantyEndDate: "2024-01-01" },
  };
  for (const [field, changes] of Object.entries(refused))
    await expect(create(changes)).rejects.toHaveProperty(["fieldErrors", field]);
  // Direct writes throw at once instead of rejecting a promise, so these two are matched on their
  // message.
  expect(() => addAsset(own, { ...oven, ownerId: demo.solo })).toThrow("membre actif");
  expect(() => addAsset(own, { ...oven, code: own(assets).require(1).code })).toThrow("déjà cette référence");
});

test("the list is searched, filtered by repeated keys, sorted and paged", async () => {
  const { own, oven } = await start();
  const purchaseDate = todayOf(own);
  const add = (name: string, status: "active" | "sold" | "lost", purchasePrice: number) =>
    addAsset(own, { ...oven, name, status, purchasePrice, purchaseDate, serialNumber: `S/${name}` });
  // The names tell a French, numeric sort from a plain one: by character codes, "Four 10" would
  // come before "Four 9" and "Étuve" after both.
  add("Four 10", "active", 5);
  add("Étuve", "sold", 9);
  const { id, code } = add("Four 9", "lost", 7);
  own(assets).change(id, { locationId: demo.entrepot, ownerId: demo.mamy });
  // The total comes first, then the names on the page. With three assets and two per page, page 2
  // gives 3 and a single name.
  const names = async (query: AssetListQuery) => {
    // Filtering on the new type keeps the demo assets out of the totals.
    const { items, total } = await assetsApi.list({ typeId: [String(oven.typeId)], ...query });
    return [total, ...items.map(({ name }) => name)];
  };
  expect(await names({ sort: "name" })).toEqual([3, "Étuve", "Four 9", "Four 10"]);
  expect(await names({ sort: "name", limit: 2, page: 2 })).toEqual([3, "Four 10"]);
  expect(await names({ sort: "currentValue", status: ["active", "sold"] })).toEqual([2, "Four 10", "Étuve"]);
  expect(await names({ search: code })).toEqual([1, "Four 9"]);
  expect(await names({ search: "s/étu" })).toEqual([1, "Étuve"]);
  // The words may match in different fields: the name, the location and the owner set above.
  expect(await names({ search: "four entrepôt mamy" })).toEqual([1, "Four 9"]);
});

test("a purchase becomes an entry while the integration is on, and a correction replaces it", async () => {
  const { hanta, own, oven, create, booked } = await start();
  const { id } = await create();
  // Amounts are debit minus credit, so a credit is negative. Without a supplier the other side is
  // the suspense account, 471.
  expect(booked(id)).toEqual([
    ["218", 900_000],
    ["471", -900_000],
  ]);
  // Sums the whole account, whichever entry a line belongs to. If the first entry still counted
  // after the correction, the balance would rise by 750,000 instead of falling by 150,000.
  const fixedAssetsBalance = () =>
    postedLines(own).reduce((sum, line) => sum + (line.account.code === "218" ? line.debit - line.credit : 0), 0);
  const before = fixedAssetsBalance();
  changeAsset(own, own(assets).require(id), { purchasePrice: 750_000 });
  expect(fixedAssetsBalance()).toBe(before - 150_000);

  const supplied = addAsset(own, { ...oven, supplierPartnerId: own(partners).find({ type: "fournisseur" })?.id });
  expect(booked(supplied.id)).toContainEqual(["401", -900_000]);

  const switchTo = (active: boolean) => hanta.call("PATCH /espaces/integrations/assetsToAccounting", { active });
  await switchTo(false);
  // Created while the integration is off, so it has no entry. Once it is on again, the correction
  // finds nothing to replace and must post nothing.
  const keptOut = await create();
  await switchTo(true);
  changeAsset(own, own(assets).require(keptOut.id), { purchasePrice: 1 });
  expect(booked(keptOut.id)).toEqual([]);
});

test("the register, an asset’s page and the accounting show the same values", async () => {
  await start();
  // The page must hold the whole register, since its length is compared with the accounting's
  // list.
  const { items } = await assetsApi.list({ limit: 100 });
  const inAccounting = await accountingApi.assets();
  expect(inAccounting).toHaveLength(items.length);
  for (const { id, uid, accumulatedDepreciation, calculatedValue, currentValue } of items) {
    // The accounting's currentValue is matched with the register's calculatedValue, whereas the
    // asset's page below is matched with the register's own currentValue.
    const bookValues = { accumulatedDepreciation, currentValue: calculatedValue };
    expect(inAccounting.find(({ assetId }) => assetId === id)).toMatchObject(bookValues);
    const values = { accumulatedDepreciation, currentValue };
    if (uid === "camionnette") expect((await assetsApi.detail(uid)).financial).toMatchObject(values);
  }
  // Without this, the comparisons above could pass on zeros alone.
  expect(items.filter(({ accumulatedDepreciation }) => accumulatedDepreciation > 0).length).toBeGreaterThan(20);
});
