import { expect, test } from "vitest";
import { searchRows } from "./searchRows";

const names = ["Riz parfumé 5 kg", "5 kg de riz", "Œufs, épices", "Sac de 15 kg"];

test.each([
  ["oeufs", ["Œufs, épices"]],
  [" EPICES", ["Œufs, épices"]],
  ["riz 5 kg", ["Riz parfumé 5 kg", "5 kg de riz"]],
  ["kg  de", ["5 kg de riz", "Sac de 15 kg"]],
  ["5 kg de", ["5 kg de riz", "Sac de 15 kg"]],
  ["riz 25", []],
])("%j finds %j", (search, found) => expect(searchRows(names, search, (name) => [name])).toEqual(found));
