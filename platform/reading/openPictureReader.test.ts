import { readFileSync } from "node:fs";
import { expect, test, vi } from "vitest";
import { readDocument } from "./readDocument";

const photo = readFileSync(new URL("../areas/documents/import/fixtures/tableau-penche.jpg", import.meta.url));

test("a table that was photographed askew keeps its narrow columns", async () => {
  const { pages } = await readDocument(photo);
  expect(pages[0]?.replaceAll(" ", "")).toContain("\n2Huiledetable84700541000\n");
});

test("one picture can’t hold up all the documents behind it", async () => {
  const { timeout } = AbortSignal;
  vi.spyOn(AbortSignal, "timeout").mockImplementationOnce(() => timeout(1));
  await expect(readDocument(photo)).rejects.toThrow("a pris trop de temps");
});
