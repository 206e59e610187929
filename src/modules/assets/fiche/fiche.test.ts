/*
 * Checks the fallback rules of both figure builders with one table of asset and summary pairs,
 * then the grouping of events by year.
 */
import { expect, test, vi } from "vitest";
import type { AssetBundle } from "../records/bundle";
import { financialFigures, overviewFigures } from "./assetFigures";
import { groupEventsByYear } from "./timeline/groupEventsByYear";

/** A bundle as a less complete server may send it. */
const bundleOf = (asset: object, financial: object | null) => ({ asset, financial }) as AssetBundle;

// A row holds the asset, the summary and the expected parts of each result. In the first one the
// summary's 0 beats the asset's 500, as ?? passes over only null and undefined.
test.for<[object, object | null, object, object]>([
  [
    { currentValue: 500 },
    { currentValue: 0, totalCost: 900 },
    { currentValue: 0, tco: 0 },
    { currentValue: 0, tco: 900 },
  ],
  [{ tco: 700 }, { currentValue: 450, totalCost: 900 }, { valueShare: 50, tco: 0 }, { tco: 700 }],
  [{ currentValue: "150.50", tco: 100 }, null, { currentValue: 150.5, valueShare: 100 }, { currentValue: 150.5 }],
  [{ currentValue: "1e3", healthScore: 130 }, null, { valueShare: 0, healthScore: 100 }, { currentValue: 0 }],
  [{ healthScore: -5 }, { healthScore: 72.5 }, { healthScore: 73 }, { healthScore: 73 }],
  [{ healthScore: -5 }, null, { healthScore: 0 }, { healthScore: 0 }],
])("the figures of asset %j with summary %j", ([asset, summary, overview, financial]) => {
  // Only the keys listed in the row are compared.
  expect(overviewFigures(bundleOf(asset, summary))).toMatchObject(overview);
  expect(financialFigures(bundleOf(asset, summary))).toMatchObject(financial);
});

test("events are grouped by the year of their calendar day, also west of Greenwich", ({ onTestFinished }) => {
  // Midnight UTC on 2021-01-01 is still 2020 in this zone, so reading the local year of that
  // instant would misplace B.
  vi.stubEnv("TZ", "America/Cayenne");
  onTestFinished(() => void vi.unstubAllEnvs());
  const dates = { A: "2023-05-01", B: "2021-01-01", C: null, D: "2023-02-01", E: "bientôt" };
  const groups = groupEventsByYear(Object.entries(dates).map(([title, eventDate]) => ({ title, eventDate })));
  // Years ascend, a group keeps the input order, and both the null and the unreadable date end in
  // the last group.
  expect(groups.map(({ year, events }) => `${year} ${events.map(({ title }) => title)}`)).toEqual([
    "2021 B",
    "2023 A,D",
    "Sans date C,E",
  ]);
});
