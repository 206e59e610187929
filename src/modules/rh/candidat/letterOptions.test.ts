import { expect, test } from "vitest";
import { letterOptions } from "./letterOptions";

test("the name of a letter begins with what tells it apart", () => {
  const letter = (company: string, subject: string, date = "") => ({ title: "Lettre", company, subject, date });
  const letters = [
    letter("Hanta", "Vente"),
    letter("Hanta", "Caisse"),
    letter("Sava", "Vente"),
    letter("", "", "2026-12-28"),
  ];
  const labelsOf = (shown: typeof letters) =>
    letterOptions(shown.map((one, id) => ({ id, ...one }))).map(({ label }) => label);

  expect(labelsOf(letters.slice(0, 1))).toEqual(["Lettre · Hanta · Vente"]);
  expect(labelsOf(letters)).toEqual([
    "Hanta · Vente · Lettre",
    "Caisse · Hanta · Lettre",
    "Sava · Vente · Lettre",
    "28\u00a0déc.\u00a02026 · Lettre",
  ]);
});
