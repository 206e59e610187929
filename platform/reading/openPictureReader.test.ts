import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { readDocument } from "./readDocument";

test("a table that was photographed askew keeps its narrow columns", async () => {
  const file = new URL("../areas/documents/import/fixtures/tableau-penche.jpg", import.meta.url);
  const { pages } = await readDocument(readFileSync(file));
  expect(pages[0]?.replaceAll(" ", "")).toContain("\n2Huiledetable84700541000\n");
});
