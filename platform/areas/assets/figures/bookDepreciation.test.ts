/*
 * Checks that the accounting books agree with the asset register. The register’s side is computed
 * by figuresReader, the books’ side is summed from posted lines, and the two are compared after
 * each change: corrected prices and dates, upgrades, a late sale, an integration switched off and
 * on. The last test switches the accounting on after the equipment was registered. Days are
 * counted back from the platform’s current day, so no expected amount is fixed to a calendar
 * month.
 */
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import * as v from "valibot";
import { expect, test } from "vitest";
import { addMonths } from "@/core/values/addMonths";
import { sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { assetsApi } from "@/modules/assets/assetsApi";
import { assetTypeDefaults } from "@/modules/assets/records/assetType";
import { assetUpgradeSchema, newUpgrade } from "@/modules/assets/records/repair";
import { accountingApi } from "@/modules/comptabilite/accountingApi";
import { postedLines } from "../../comptabilite/books/balances";
import { entries } from "../../comptabilite/books/collections";
import { firstOpenDate } from "../../comptabilite/books/periods";
import { assets, assetTypes } from "../collections";
import { addUpgrade } from "../history/historyWrites";
import { addAsset, changeAsset } from "../registre/assetWrites";
import { bookDepreciation } from "./bookDepreciation";
import { figuresReader } from "./figures";

test("a corrected price or date corrects the books month by month", async () => {
  const { own: ownOf, become } = await startTestPlatform();
  const hanta = become("hanta");
  const own = ownOf();
  const today = todayOf(own);
  // Months that sum to zero are dropped, so a booking and its full reversal compare equal to a
  // month without any.
  const sumByMonth = (amounts: { day: string; amount: number }[]) => {
    const months = groupBy(amounts, ({ day }) => day.slice(0, 7));
    const sums = [...months].map(
      ([month, ofMonth]) => [month, sumAmounts(ofMonth.map(({ amount }) => amount))] as const,
    );
    return Object.fromEntries(sums.filter(([, sum]) => sum !== 0));
  };
  /** Each month that is still open holds what the register writes off in it; the first open one, all before it too. */
  const expectSameMonths = async () => {
    // The answer isn’t used. The call is there for its effect on the books, which must have caught
    // up before their lines are read.
    await hanta.call("GET /api/comptabilite/accounts");
    const figuresOf = figuresReader(own, today);
    const writtenOff = own(assets)
      .all()
      .flatMap((asset) => figuresOf(asset).schedule)
      .map(({ periodEnd, depreciationAmount }) => ({ day: firstOpenDate(own, periodEnd), amount: depreciationAmount }));
    // Depreciation is credited to 281, so credit minus debit is positive, and a correction
    // downwards comes out negative.
    const booked = postedLines(own)
      .filter(({ account }) => account.code === "281")
      .map(({ entry, debit, credit }) => ({ day: entry.accountingDate, amount: credit - debit }));
    expect(sumByMonth(booked)).toEqual(sumByMonth(writtenOff));
  };

  const monthsAgo = (months: number) => `${addMonths(today.slice(0, 7), -months)}-10`;
  const { id } = addAsset(own, { name: "Minibus", typeId: 1, purchaseDate: monthsAgo(30), purchasePrice: 380_000_000 });
  await expectSameMonths();
  // The corrections add up: the second starts from books that already hold the first. A tenth of
  // the price, then a purchase two years later, both call for less depreciation than was booked.
  for (const correction of [{ purchasePrice: 38_000_000 }, { purchaseDate: monthsAgo(6) }]) {
    // Fetches the record anew, since `id` is all that was kept and the previous correction has
    // changed the rest.
    changeAsset(own, own(assets).require(id), correction);
    await expectSameMonths();
  }
});

test("the books hold what the register has bought and written off, whatever happens to it", async () => {
  const { own: ownOf, store, become } = await startTestPlatform();
  const hanta = become("hanta");
  const own = ownOf();
  // Builds a new reader at each call, because the register changes between calls.
  const writtenOff = (day: string) => {
    const figuresOf = figuresReader(own, day);
    return sumAmounts(
      own(assets)
        .all()
        .map((asset) => figuresOf(asset).financial.accumulatedDepreciation),
    );
  };
  // Credit minus debit: positive for depreciation on 281, negative for what is invested on 218,
  // hence the minus sign where that one is compared.
  const balanceOf = (code: string) =>
    sumAmounts(
      postedLines(own).flatMap(({ account, debit, credit }) => (account.code === code ? [credit - debit] : [])),
    );
  const booked = () => balanceOf("281");
  const countEntries = () => own(entries).where({ sourceEntityType: "depreciation" }).length;

  const today = todayOf(own);
  expect(booked()).toBe(writtenOff(today));
  // The demo’s purchases and upgrades are paid.
  expect(balanceOf("471")).toBe(0);
  const before = countEntries();
  // A second run on the same day must add no entry.
  bookDepreciation(store, own, today);
  expect(countEntries()).toBe(before);

  // An old asset, and a price that is corrected after years.
  const purchase = { name: "Four", typeId: 1, purchaseDate: `${addMonths(today.slice(0, 7), -5)}-10` };
  const { uid } = addAsset(own, { ...purchase, purchasePrice: 900_000 });
  // Bought on the 10th five months ago, the oven has five entries: the month of purchase counts in
  // full, the current one not yet. Each must already carry the number of its accounting entry.
  const { depreciationEntries = [] } = await assetsApi.detail(uid);
  expect(depreciationEntries.map(({ accountingEntryId }) => accountingEntryId)).toEqual(
    Array(5).fill(expect.any(Number)),
  );
  const van = own(assets).find({ uid: "camionnette" }) ?? expect.fail("No van");
  // The van has years of depreciation in the books, so the new price corrects amounts that were
  // posted long ago.
  changeAsset(own, van, { purchasePrice: 1_000_000 });
  await hanta.call("GET /api/comptabilite/accounts");
  expect(booked()).toBe(writtenOff(today));

  // So is what upgrades add, also to an asset that cost nothing, or whose price is known only later.
  const expectInvestedInBooks = async () => {
    // Compares three views: the asset list that the accounting shows, the balances of 218 and 281,
    // and each asset’s value as price less depreciation.
    const inAccounting = await accountingApi.assets();
    expect(-balanceOf("218")).toBe(sumAmounts(inAccounting.map(({ purchasePrice }) => purchasePrice ?? 0)));
    expect(booked()).toBe(sumAmounts(inAccounting.map(({ accumulatedDepreciation }) => accumulatedDepreciation)));
    for (const { purchasePrice, accumulatedDepreciation, currentValue } of inAccounting)
      expect(currentValue).toBe((purchasePrice ?? 0) - accumulatedDepreciation);
  };
  const upgrade = { ...v.parse(assetUpgradeSchema, { ...newUpgrade, title: "Hotte" }), capitalizedAmount: 1_000_000 };
  // Begins at a price of 0, so that the upgrade alone has to bring it into the books. The price
  // follows later and must add to that, not replace it.
  const gift = addAsset(own, { ...purchase, purchasePrice: 0 });
  addUpgrade(own, gift, upgrade);
  await expectInvestedInBooks();
  changeAsset(own, own(assets).require(gift.id), { purchasePrice: 500_000 });
  await expectInvestedInBooks();

  // Sold months ago, and recorded today: first that it is gone, then when.
  changeAsset(own, own(assets).require(gift.id), { status: "sold" });
  await expectInvestedInBooks();
  const beforeSale = booked();
  const sale = {
    eventType: "vente",
    title: "Vente du four",
    eventDate: `${addMonths(today.slice(0, 7), -3)}-15`,
  } as const;
  // The asset is already sold and the event has no cost, so addEvent changes no status and only
  // clears depreciationBookedIn before adding the event. That has to be enough for the books to
  // follow the earlier date of the sale.
  await assetsApi.createEvent(gift.uid, { ...sale, description: "", cost: null }, crypto.randomUUID());
  await expectInvestedInBooks();
  // The sale is dated three months back, so the depreciation booked after it is taken out again.
  expect(booked()).toBeLessThan(beforeSale);

  const nextMonth = `${addMonths(today.slice(0, 7), 1)}-01`;
  const entriesNow = countEntries();
  // On the first day of next month one more month is complete. The whole register shares a single
  // new entry for it.
  bookDepreciation(store, own, nextMonth);
  expect(booked()).toBe(writtenOff(nextMonth));
  expect(countEntries()).toBe(entriesNow + 1);

  // What was kept out of the books stays out.
  await hanta.call("PATCH /espaces/integrations/assetsToAccounting", { active: false });
  // Registered while the link to the accounting is off. Switching it on again must not book this
  // asset afterwards, so its first depreciation has no entry.
  const keptOut = addAsset(own, { ...purchase, purchasePrice: 900_000 });
  await hanta.call("PATCH /espaces/integrations/assetsToAccounting", { active: true });
  expect((await assetsApi.detail(keptOut.uid)).depreciationEntries?.[0]).toMatchObject({ accountingEntryId: null });
});

test("equipment that was registered before the accounting was switched on enters its books", async () => {
  const { own: ownOf, become } = await startTestPlatform();
  const hanta = become("hanta", demo.cafe);
  const own = ownOf(demo.cafe);
  await hanta.call("PATCH /espaces/modules/assets", { active: true });
  const type = { ...assetTypeDefaults, name: "Cuisine", code: "CUISINE", order: 10, isDefault: true };
  const { id: typeId } = own(assetTypes).add(type);
  const purchaseDate = `${addMonths(todayOf(own).slice(0, 7), -5)}-10`;
  const oven = addAsset(own, { name: "Four", typeId, purchaseDate, purchasePrice: 1_200_000 });
  // Reads the register while the accounting is still off. This must not mark the oven as dealt
  // with, or it would be missing from the books later.
  await assetsApi.list();

  await hanta.call("PATCH /espaces/modules/comptabilite", { active: true });
  const expectInBooks = async () => {
    // The oven is the only asset in this register, so the first row is enough and the account
    // balances are its own.
    const [inRegister] = await accountingApi.assets();
    const balances = (await accountingApi.accounts()).map(({ code, balance }) => [code, balance]);
    expect(balances).toContainEqual(["218", inRegister?.purchasePrice]);
    expect(balances).toContainEqual(["281", inRegister?.accumulatedDepreciation]);
  };
  await expectInBooks();
  // Once taken in late, the oven must follow corrections like any other asset.
  changeAsset(own, own(assets).require(oven.id), { purchasePrice: 900_000 });
  await expectInBooks();
});
