import { expect, test } from "vitest";
import { closestFirst, searchRows } from "./searchRows";

const products = ["Riz parfumé 5 kg", "5 kg de riz", "Œufs, épices", "Sac de 15 kg"].map((name) => ({ name }));
const find = (search: string) => searchRows(products, search, ({ name }) => [name]).map(({ name }) => name);

test.each([
  ["oeufs", ["Œufs, épices"]],
  [" EPICES", ["Œufs, épices"]],
  ["riz 5 kg", ["Riz parfumé 5 kg", "5 kg de riz"]],
  ["kg  de", ["5 kg de riz", "Sac de 15 kg"]],
  ["5 kg de", ["5 kg de riz", "Sac de 15 kg"]],
  ["riz 25", []],
  // Of a long search, the first twenty words count.
  [`de${" riz".repeat(19)} sel`, ["5 kg de riz"]],
])("%j finds %j", (search, found) => expect(find(search)).toEqual(found));

test("a row is found by its texts of today", () => {
  const row = { name: "Riz" };
  const isFound = (...texts: string[]) => searchRows([row], "riz", () => texts).length > 0;
  expect([isFound("Riz"), isFound("Sel"), isFound("Sel", "Riz"), isFound("Sel")]).toEqual([true, false, true, false]);
});

test("who is called as was typed comes before those whose name only holds it", () => {
  const names = ["Andrianaivo Rabe", "Rabearivelo", "Rabé", "Solo"].map((name) => [name]);
  const found = closestFirst(names, " rabe", (texts) => texts);
  expect(found.flat()).toEqual(["Rabé", "Rabearivelo", "Andrianaivo Rabe", "Solo"]);
});
