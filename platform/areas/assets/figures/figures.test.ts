/*
 * Checks the depreciation schedule, the health score and an asset’s combined figures against
 * amounts worked out by hand. The first tests call the pure functions with plain objects, each
 * varying one base plan or asset. The last one starts a test platform, writes records step by step
 * and reads the figures again after each step, so its expectations build on what the earlier steps
 * stored.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { assetEvents, assetRepairs, assets, assetTypes, assetUpgrades } from "../collections";
import { addAsset, changeAsset } from "../registre/assetWrites";
import { type DepreciationPlan, depreciationSchedule } from "./depreciation";
import { figuresReader } from "./figures";
import { healthScoreOf } from "./health";

/**
 * Twelve months at 1200 make 100 a month, which keeps the cases easy to check. The purchase on the
 * 20th still counts January in full, and the rate of 60 has no effect while the method is linear.
 */
const plan: DepreciationPlan = {
  purchaseDate: "2024-01-20",
  purchasePrice: 1200,
  depreciationMethod: "linear",
  usefulLifeMonths: 12,
  decliningRate: 60,
  residualValueAmount: 0,
  residualValueRate: 0,
};
const declining = { depreciationMethod: "declining", purchasePrice: 10_000 } as const;
/**
 * Left at 0, the capitalised amount gives way to the cost of 500: that is how the case "at its
 * cost" reaches (1000 + 500) / 10 = 150 in March.
 */
const upgrade = (upgradeDate: string, capitalizedAmount = 0) => ({ upgradeDate, upgradeCost: 500, capitalizedAmount });

// Each row holds a name, the changes to the base plan, the amounts expected for January to March,
// and the upgrades if there are some. A month that writes off nothing yields no line, hence the
// shorter lists: with a residual of 9200, declining takes 500, then the 300 that remain, and March
// is absent. After a useful life of one month, February is absent too, and the 500 added in March
// goes at once.
test.for<[string, Partial<DepreciationPlan>, number[], ReturnType<typeof upgrade>[]?]>([
  ["straight-line: 1200 / 12", {}, [100, 100, 100]],
  ["a residual rate: (1200 − 120) / 12", { residualValueRate: 10, residualValueAmount: 50 }, [90, 90, 90]],
  ["a larger residual amount: (1200 − 240) / 12", { residualValueRate: 10, residualValueAmount: 240 }, [80, 80, 80]],
  ["a residual above the price", { residualValueAmount: 5000 }, []],
  ["no cent is lost: 100 / 3", { purchasePrice: 100, usefulLifeMonths: 3 }, [33.33, 33.34, 33.33]],
  ["nothing after the useful life", { usefulLifeMonths: 2 }, [600, 600]],
  ["nothing before the first month has ended", { purchaseDate: "2024-04-01" }, []],
  ["declining: a twelfth of 60 % of 10 000", { ...declining, usefulLifeMonths: 60 }, [500, 500, 500]],
  [
    "declining turns straight where that gives more: 10 000 / 12",
    { ...declining, usefulLifeMonths: 12 },
    [833.33, 833.33, 833.33],
  ],
  [
    "an upgrade joins the declining year: 10 500 × 60 % / 12",
    { ...declining, usefulLifeMonths: 60 },
    [500, 525, 525],
    [upgrade("2024-02-10")],
  ],
  ["declining stops at the residual", { ...declining, residualValueAmount: 9200 }, [500, 300]],
  ["an upgrade at its cost: (1000 + 500) / 10", {}, [100, 100, 150], [upgrade("2024-03-31")]],
  ["an upgrade capitalised in part: (1100 + 220) / 11", {}, [100, 120, 120], [upgrade("2024-02-01", 220)]],
  ["an upgrade after the useful life", { usefulLifeMonths: 1 }, [1200, 500], [upgrade("2024-03-05")]],
])("by 10 April, %s", ([, changes, amounts, upgrades = []]) => {
  // April hasn’t ended on the 10th, so March is the last month that can have a line.
  const lines = depreciationSchedule({ ...plan, ...changes }, upgrades, "2024-04-10", 2);
  expect(lines.map(({ depreciationAmount }) => depreciationAmount)).toEqual(amounts);
});

// Without decimals a twelfth of 250 000 is 20 833.33, and twelve times 20 833 would lose 4. The
// schedule spreads what is left of the year over its remaining months, so the twelfth closing
// value is exactly 750 000.
test("the declining rate takes its whole share off each year of depreciation", () => {
  const quarter = { ...plan, ...declining, purchasePrice: 1_000_000, decliningRate: 25, usefulLifeMonths: 120 };
  const values = depreciationSchedule(quarter, [], "2040-01-01", 0).map(({ closingValue }) => closingValue);
  expect([12, 24, 36].map((month) => values[month - 1])).toEqual([750_000, 562_500, 421_875]);
});

// The price and the 50 months don’t divide evenly, so the last month has to absorb the rounding. 5
// % of 1 000 003 rounds to 50 000, which leaves 950 003 to write off. The 50th month from January
// 2024 is February 2028, which also checks the end of a leap month.
test.for(["linear", "declining"] as const)("%s ends on the residual value, in the last month", (depreciationMethod) => {
  const odd = { depreciationMethod, purchasePrice: 1_000_003, usefulLifeMonths: 50, residualValueRate: 5 };
  const lines = depreciationSchedule({ ...plan, ...odd, decliningRate: 30 }, [], "2040-01-01", 0);
  expect(lines).toHaveLength(50);
  expect(lines.at(-1)).toMatchObject({
    periodStart: "2028-02-01",
    periodEnd: "2028-02-29",
    closingValue: 50_000,
    accumulatedDepreciation: 950_003,
  });
});

const major = (repairDate: string) => ({ repairType: "major", repairDate }) as const;

test.for([
  ["new", {}, [], 100],
  ["half its life and good: 15 + 5", { purchaseDate: "2023-01-01", conditionStatus: "good" }, [], 80],
  ["past its life and broken: 30 + 30", { purchaseDate: "2010-01-01", status: "broken" }, [], 40],
  ["only the last twelve months’ repairs", {}, [major("2023-01-31"), major("2023-02-01")], 90],
  ["repairs take 30 at most", {}, Array(5).fill(major("2024-01-02")), 70],
  ["never below 0", { conditionStatus: "out_of_service", status: "out_of_service" }, [], 0],
] as const)("health: %s", ([, changes, repairs, score]) => {
  // Bought in the month of the reading, in new condition and active, this asset loses no points,
  // so each case shows only the deductions it adds.
  const asset = { purchaseDate: "2024-01-02", usefulLifeMonths: 24, conditionStatus: "new", status: "active" } as const;
  expect(healthScoreOf({ ...asset, ...changes }, repairs, "2024-01-15")).toBe(score);
});

test("an asset’s figures follow its records, its override and its sale", async () => {
  const own = (await startTestPlatform()).own();
  const { id: assetId } = addAsset(own, { ...plan, name: "Four", typeId: 1 });
  const stored = () => own(assets).require(assetId);
  // Makes a new reader at each call, because a reader keeps the records it grouped when it was
  // made.
  const figuresOn = (day: string) => figuresReader(own, day)(stored()).financial;
  const addEvent = (eventType: string, cost: number, isAutomatic = false, eventDate: string | null = null) =>
    own(assetEvents).add({ assetId, eventType, cost, isAutomatic, title: "", description: null, eventDate });

  const parts = [{ id: 1, partName: "Joint", oldSerial: null, newSerial: null, price: 30 }];
  const texts = { issue: null, solution: null, repairedBy: null };
  own(assetRepairs).add({ assetId, ...major("2024-02-10"), ...texts, repairCost: 70, parts });
  // An automatic event is left out of the costs: the repair above already brings 70 + 30 = 100,
  // and counting both would give 200.
  addEvent("réparation", 100, true);
  addEvent("maintenance", 45);
  addEvent("achat", 1200);
  const about = { title: "Sole", description: null, upgradeType: "technical", upgradedBy: null } as const;
  own(assetUpgrades).add({ assetId, ...about, ...upgrade("2024-03-01", 400) });

  // 100 + 100 + (1000 + 400) / 10 are written off. Health: 100 − 30 × 3 / 12 − 10 = 82.5.
  expect(figuresOn("2024-04-10")).toMatchObject({
    accumulatedDepreciation: 340,
    currentValue: 1260,
    repairCosts: 100,
    maintenanceCosts: 45,
    capitalizedUpgrades: 400,
    tco: 1845,
    profitLoss: -585,
    healthScore: 83,
  });

  // An override of 0 is a value like another, and only null means there is none.
  changeAsset(own, stored(), { valueOverrideAmount: 0 });
  const overridden = { currentValue: 0, calculatedValue: 1260, currentValueSource: "manual_override" };
  expect(figuresOn("2024-04-10")).toMatchObject(overridden);

  changeAsset(own, stored(), { valueOverrideAmount: 900, status: "sold" }, "2024-05-15");
  addEvent("vente", 2000);
  // The sale has no date of its own yet, so the exit on 15 May counts: January to April give 100 +
  // 100 + 140 + 140 = 480. The result is 2000 − (1600 − 480) = 880, and the override of 900 no
  // longer matters.
  const sold = { accumulatedDepreciation: 480, currentValue: 0, salePrice: 2000, tco: 1845, profitLoss: 880 };
  expect(figuresOn("2026-01-01")).toMatchObject(sold);
  // A sale ends the depreciation on its own day, however late it is recorded; one that is entered again corrects it.
  addEvent("vente", 2000, false, "2024-05-02");
  // The sale entered last wins, though its date is earlier than the one before: depreciation stops
  // after March, at 340, and the result is 2000 − 1260 = 740. The price stays 2000, as sales
  // entered again don’t add up.
  addEvent("vente", 2000, false, "2024-04-10");
  expect(figuresOn("2026-01-01")).toMatchObject({ ...sold, accumulatedDepreciation: 340, profitLoss: 740 });

  changeAsset(own, stored(), { valueOverrideAmount: null, status: "active" });
  // Without depreciation for its type, the asset keeps its whole cost: 1200 + 400 = 1600.
  own(assetTypes).change(1, { depreciationActive: false });
  expect(figuresOn("2026-01-01")).toMatchObject({ accumulatedDepreciation: 0, currentValue: 1600 });
});
