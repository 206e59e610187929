import { readFileSync } from "node:fs";
import { openBrowser, retainPrinter } from "@platform/areas/documents/pdf/printer";
import { printPaper } from "@tests/helpers/files/papers";
import { expect, onTestFinished, test } from "vitest";
import { readDocument } from "./readDocument";

test("a tab parts the columns of a table", async () => {
  const file = new URL("../areas/documents/import/fixtures/tableau.pdf", import.meta.url);
  const { pages } = await readDocument(readFileSync(file));
  expect(pages[0]).toContain("\n2010\tLicence en comptabilité, Université de Mahajanga\n2007\t");
});

test("wide letter spacing doesn’t hide where the words end, and short words stay apart", async () => {
  onTestFinished(retainPrinter());
  const title = '<span style="letter-spacing: 0.2em">CHEF DE PROJET</span>';
  // Set word by word, without a space between them in the file.
  const date = "Il y a un an".replace(/(\S+) ?/g, '<span style="margin-right: 0.3em">$1</span>');
  const paper = await printPaper(await openBrowser(), [[title, date, "Un texte assez long pour une page. ".repeat(3)]]);
  expect((await readDocument(paper)).pages[0]).toMatch(/^CHEF DE PROJET\nIl y a un an\n/);
});
