/*
 * Checks that public statistics pass through unchanged when valid, and that a bad total or ranking
 * throws its own message. Each refusal alters one field of the same valid sample.
 */
import { expect, test } from "vitest";
import { parsePublicStats } from "./publicStats";

const stats = { totalDocuments: 0, topDownloadedModels: ["ats", "azur", "studio"] };

test("a total of zero is a total", () => expect(parsePublicStats(stats)).toEqual(stats));

test.each([-1, 1.5, "3"])("the total %j is refused", (totalDocuments) => {
  expect(() => parsePublicStats({ ...stats, totalDocuments })).toThrow("Compteur public TASMIO invalide.");
});

// In turn: too few models, a repeated one, an unknown one, and four with a repeat.
test.each(["ats azur", "ats azur ats", "ats azur inconnu", "ats azur studio ats"])(
  "the ranking %j is refused",
  (ids) => {
    expect(() => parsePublicStats({ ...stats, topDownloadedModels: ids.split(" ") })).toThrow("Classement public");
  },
);
