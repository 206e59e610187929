/*
 * Checks that alignActivity takes its months from the documents, looks up the downloads by key and
 * refuses a month that has none.
 */
import { expect, test } from "vitest";
import { alignActivity } from "./dashboardFigures";

const activityOf = (documents: Record<string, number | string>, downloads: Record<string, number | string>) => {
  const toMonths = (counts: typeof documents) => Object.entries(counts).map(([key, count]) => ({ key, count }));
  return alignActivity({ documentsByMonth: toMonths(documents), downloadsByMonth: toMonths(downloads), models: [] });
};

test("downloads follow the months of the documents", () => {
  expect(activityOf({ "2026-01": "12", "2026-13": 0 }, { "2025-12": 9, "2026-13": 2, "2026-01": "1" })).toEqual({
    months: ["janv.", "2026-13"],
    documents: [12, 0],
    downloads: [1, 2],
    hasActivity: true,
  });
  // The 9 downloads of 2025-12 don't count as activity, because that month isn't among those of
  // the documents.
  expect(activityOf({ "2026-01": "0" }, { "2025-12": 9, "2026-01": 0 }).hasActivity).toBe(false);
  expect(() => activityOf({ "2026-03": 1 }, {})).toThrow("Le mois 2026-03 est absent des téléchargements.");
});
