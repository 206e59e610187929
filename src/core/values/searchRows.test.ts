import { expect, test } from "vitest";
import { searchRows } from "./searchRows";

test.each(["oeufs", "Œufs", " EPICES"])("%s finds what is written with its accents and ligatures", (search) =>
  expect(searchRows(["Œufs, épices"], search, (text) => [text])).toHaveLength(1),
);
