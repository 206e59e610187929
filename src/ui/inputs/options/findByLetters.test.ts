import { expect, test } from "vitest";
import { findByLetters } from "./findByLetters";

const labels = [
  "Madagascar",
  "Maurice",
  "Mauritanie",
  "Égypte",
  "607 — Achats",
  "616 — Assurances",
  "661 — Intérêts",
  "01",
  "10",
  "12",
];

test.each([
  ["m", -1, "Madagascar"],
  ["m", 0, "Maurice"],
  ["mm", 2, "Madagascar"],
  ["maurit", 1, "Mauritanie"],
  ["eg", 0, "Égypte"],
  ["x", 0, undefined],
  ["6", 4, "616 — Assurances"],
  ["ass", 0, "616 — Assurances"],
  ["66", 4, "661 — Intérêts"],
  ["666", 6, undefined],
  ["1", 8, "01"],
  ["12", 7, "12"],
])("the letters %s typed at position %i go to %s", (typed, current, label) =>
  expect(labels[findByLetters(labels, typed, current)]).toBe(label),
);
