/*
 * Pins down the French size texts, the names of saved files and the word count at their edge
 * cases.
 */
import { expect, test } from "vitest";
import { ocrOutputName } from "../records/ocrJob";
import { ocrFileSize, ocrResultStats } from "./ocrTexts";

// 1023 is the last size given in bytes, 1536 / 1024 gives 1.5, and 1536 Mo shows that larger sizes
// do not move on to another unit.
test.for([
  [1023, "1023 o"],
  [1536, "1,5 Ko"],
  [1_610_612_736, "1\u202f536 Mo"],
] as const)("%i bytes read %s", ([bytes, text]) => {
  expect(ocrFileSize(bytes)).toBe(text);
});

// Outer spaces go, only the last extension is replaced, and a leading dot does not start an
// extension.
test.for([
  ["bail", "bail.ocr.txt"],
  [" bail.v2.pdf ", "bail.v2.ocr.txt"],
  [".bail", ".bail.ocr.txt"],
] as const)("the text of %j is saved as %s", ([source, name]) => {
  expect(ocrOutputName(source, "txt")).toBe(name);
});

test.for([
  ["  un\u00a0 deux\n\ntrois ", "3"],
  [" \n", "0"],
] as const)("%j counts %s words", ([text, value]) => {
  const stats = ocrResultStats({ text, pages: [], source: "pdf-native", isScanned: false });
  expect(stats).toContainEqual({ label: "Mots", value });
});
