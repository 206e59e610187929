import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { readDocument } from "./readDocument";

test("a tab parts the columns of a table", async () => {
  const file = new URL("../areas/documents/import/fixtures/tableau.pdf", import.meta.url);
  const { pages } = await readDocument(readFileSync(file));
  expect(pages[0]).toContain("\n2010\tLicence en comptabilité, Université de Mahajanga\n2007\t");
});
