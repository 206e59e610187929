/*
 * Checks that a valid list passes unchanged and that each kind of malformed entry gives its own
 * message.
 */
import { expect, test } from "vitest";
import { parseSavedCvList } from "./parseSavedCvList";

const cv = { id: 1, modelCv: "corail", content: {}, render: {}, layout: {}, dateCreation: "2026-01-05T08:00:00Z" };

test("valid CVs come back as they are", () => {
  expect(parseSavedCvList([cv])).toEqual([cv]);
});

// Positions count from 0. The last row breaks both render and layout, which fixes the order of the
// checks: the style is reported first.
test.each([
  ["La liste des CV ne respecte pas le contrat.", cv],
  ["Le CV à la position 1 est invalide.", [cv, null]],
  ["Un CV enregistré possède un identifiant invalide.", [cv, { ...cv, id: 0 }]],
  ["Le modèle CV executif est inconnu.", [{ ...cv, modelCv: "executif" }]],
  ["Le style du CV à la position 0 est invalide.", [{ ...cv, render: [], layout: null }]],
])("%s", (message, list) => {
  expect(() => parseSavedCvList(list)).toThrow(message);
});
