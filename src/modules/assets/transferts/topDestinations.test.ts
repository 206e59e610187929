import { expect, test } from "vitest";
import { topDestinations } from "./topDestinations";

test("the six most frequent destinations are kept, ties in the order of the list", () => {
  const names = [null, "Dépôt", "Siège", "Siège", "Dépôt", "A", "B", "C", "D"];
  expect(topDestinations(names.map((toLocationName) => ({ toLocationName })))).toEqual({
    categories: ["Dépôt", "Siège", "Sans destination", "A", "B", "C"],
    values: [2, 2, 1, 1, 1, 1],
  });
});
