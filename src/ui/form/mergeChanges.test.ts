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
    case: "different fields of one line, and the same one",
    start: {
      lines: [
        { uid: "a", price: 1, quantity: 1 },
        { uid: "b", price: 1, quantity: 1 },
      ],
    },
    typed: {
      lines: [
        { uid: "a", price: 1, quantity: 7 },
        { uid: "b", price: 2, quantity: 1 },
      ],
    },
    latest: {
      lines: [
        { uid: "a", price: 5, quantity: 1 },
        { uid: "b", price: 3, quantity: 4 },
      ],
    },
    values: {
      lines: [
        { uid: "a", price: 5, quantity: 7 },
        { uid: "b", price: 2, quantity: 4 },
      ],
    },
    conflicts: { "lines.1": { uid: "b", price: 3, quantity: 4 } },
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
    case: "lines that others moved",
    start: { lines: lines("a", "b") },
    typed: { lines: lines("a1", "b", "c") },
    latest: { lines: lines("b", "a") },
    values: { lines: lines("b", "a1", "c") },
  },
  {
    case: "a line that others replaced by a new one",
    start: { lines: lines("a", "b", "c") },
    typed: { lines: lines("a", "b", "c1", "e") },
    latest: { lines: lines("a", "d", "c") },
    values: { lines: lines("a", "d", "c1", "e") },
  },
  {
    case: "a text that either side added or removed",
    start: { options: ["a", "b"] },
    typed: { options: ["a", "c"] },
    latest: { options: ["a", "b", "d"] },
    values: { options: ["a", "c", "d"] },
  },
  {
    case: "texts that each side rewrites in their places, two of them equal",
    start: { skills: ["Négociation", "", "", "Tableaux"] },
    typed: { skills: ["Négociation commerciale", "", "Caisse", "Tableaux"] },
    latest: { skills: ["Négociation", "", "", "Tableaux de bord"] },
    values: { skills: ["Négociation commerciale", "", "Caisse", "Tableaux de bord"] },
  },
  {
    case: "a text that others removed, beside one that they rewrote",
    start: { skills: ["Négociation", "Caisse et rendu"] },
    typed: { skills: ["Négociation commerciale", "Caisse et rendu"] },
    latest: { skills: ["Caisse et rendu de monnaie"] },
    values: { skills: ["Négociation commerciale", "Caisse et rendu de monnaie"] },
    conflicts: { "skills.0": undefined },
  },
  {
    case: "the same text",
    start: { skills: ["Accueil", "Tableaux"] },
    typed: { skills: ["Accueil", "Tableaux de bord"] },
    latest: { skills: ["Accueil", "Tableaux croisés"] },
    values: { skills: ["Accueil", "Tableaux de bord"] },
    conflicts: { "skills.1": "Tableaux croisés" },
  },
  {
    case: "a list of equal numbers is one value",
    start: { digits: [1, 1] },
    typed: { digits: [1, 2] },
    latest: { digits: [1, 3] },
    values: { digits: [1, 2] },
    conflicts: { digits: [1, 3] },
  },
  {
    case: "a line that was removed here stays removed where that is asked for, and its change is told",
    start: { lines: lines("a", "b", "c", "d") },
    typed: { lines: lines("b", "c1", "d") },
    latest: { lines: lines("a2", "d", "b") },
    options: { staysRemoved: true },
    values: { lines: lines("c1", "d", "b") },
    conflicts: { "lines.0": { uid: "a", text: "a2" } },
  },
])("$case", ({ start, typed, latest, options, values, conflicts = {} }) =>
  expect(mergeChanges(start, typed, latest, options)).toEqual({ values, conflicts }),
);
