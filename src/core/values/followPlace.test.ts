import { expect, test } from "vitest";
import { followPlace } from "./followPlace";

/** The caret is the bar. */
test.for<[before: string, after: string, expected: string]>([
  ["Vendeuse|", "Vendeuse. Bilingue", "Vendeuse|. Bilingue"],
  ["Vendeuse|", "Bonne vendeuse. Vendeuse", "Bonne vendeuse. Vendeuse|"],
  ["Un |deux trois", "Un deux trois quatre", "Un |deux trois quatre"],
  ["Un deux |trois", "Zéro. Un deux trois", "Zéro. Un deux |trois"],
  ["Un deux| trois", "Zéro. Un deux trois quatre", "Zéro. Un deux| trois quatre"],
  ["Vendeuse|", "Bonne Vendeuse, bilingue", "Bonne Vendeuse|, bilingue"],
  ["Un deux| trois", "Un quatre trois", "Un quatre| trois"],
  ["aa|", "a", "a|"],
  ["p|", "tu peux venir ? p", "tu peux venir ? p|"],
])("%s → %s", ([before, after, expected]) => {
  const place = followPlace(before.replace("|", ""), after, before.indexOf("|"));
  expect(`${after.slice(0, place)}|${after.slice(place)}`).toBe(expected);
});
