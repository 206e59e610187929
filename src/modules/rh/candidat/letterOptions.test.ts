/*
 * Checks that a letter's label puts company and subject before the shared title, and that a letter
 * with neither begins with its date, written with non-breaking spaces.
 */
import { expect, test } from "vitest";
import { letterOptions } from "./letterOptions";

test("the name of a letter begins with what tells it apart", () => {
  const letter = (id: number, company: string, subject: string, date = "") => ({
    id,
    title: "Lettre",
    company,
    subject,
    date,
  });
  const letters = [letter(1, "Hanta", "Vente"), letter(2, "Sava", "Vente"), letter(3, "", "", "2026-12-28")];
  expect(letterOptions(letters).map(({ label }) => label)).toEqual([
    "Hanta · Vente · Lettre",
    "Sava · Vente · Lettre",
    "28\u00a0déc.\u00a02026 · Lettre",
  ]);
});
