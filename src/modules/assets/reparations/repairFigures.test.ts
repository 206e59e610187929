import { expect, test } from "vitest";
import { repairFigures } from "./repairFigures";

test("amounts given as text are added, and a repair of an unknown type enters the totals only", () => {
  const figures = repairFigures([
    { repairType: "minor", repairCost: "1500", parts: [{}] },
    { repairType: "major", repairCost: 500, parts: [] },
    { repairType: "major", repairCost: null },
    { repairType: "other", repairCost: 200, parts: [{}] },
  ]);
  expect(figures).toEqual({
    count: { total: 4, byType: [1, 2] },
    cost: { total: 2200, byType: [1500, 500] },
    parts: { total: 2, byType: [1, 0] },
  });
});
