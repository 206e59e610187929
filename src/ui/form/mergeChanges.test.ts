import { expect, test } from "vitest";
import { mergeChanges } from "./mergeChanges";

const lines = (...texts: string[]) => texts.map((text) => ({ uid: text.slice(0, 1), text }));

test.each([
  {
    case: "both changes stay, and a field that only one emptied is empty",
    start: { nom: "Rasoa", ville: "Tana", note: "x" },
    typed: { nom: "Rasoa", ville: "Toamasina", note: "" },
    latest: { nom: "Rasoanaivo", ville: "Tana", note: "x" },
    values: { nom: "Rasoanaivo", ville: "Toamasina", note: "" },
  },
  {
    case: "the same field keeps the text typed here, and tells the other",
    start: { adresse: { rue: "A", lot: null } },
    typed: { adresse: { rue: "B", lot: "" } },
    latest: { adresse: { rue: "C", lot: null } },
    values: { adresse: { rue: "B", lot: "" } },
    conflicts: { "adresse.rue": "C" },
  },
  {
    case: "lines that either side added, changed or removed",
    start: { lines: lines("a", "b", "c", "d") },
    typed: { lines: lines("a1", "b", "d", "e") },
    latest: { lines: lines("a", "b2", "c", "f") },
    values: { lines: lines("a1", "b2", "e", "f") },
  },
  {
    case: "a line that was removed on one side and changed on the other stays",
    start: { lines: lines("a", "b") },
    typed: { lines: lines("b1") },
    latest: { lines: lines("a2") },
    values: { lines: lines("b1", "a2") },
    conflicts: { "lines.0": undefined, "lines.1": { uid: "a", text: "a2" } },
  },
  {
    case: "a list of plain values is one value",
    start: { roles: [1, 2] },
    typed: { roles: [1] },
    latest: { roles: [1, 2, 3] },
    values: { roles: [1] },
    conflicts: { roles: [1, 2, 3] },
  },
])("$case", ({ start, typed, latest, values, conflicts = {} }) =>
  expect(mergeChanges(start, typed, latest)).toEqual({ values, conflicts }),
);
