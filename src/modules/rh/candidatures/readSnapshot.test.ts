import { expect, test } from "vitest";
import { readSnapshot } from "./readSnapshot";

test("a frozen document lists what it says, without its blanks", () => {
  expect(readSnapshot({ dateNaissance: "1990-01-02", note: "", lien: null, actif: false, score: 0 })).toEqual({
    kind: "details",
    details: [
      ["Date de naissance", "1990-01-02"],
      ["Actif", false],
      ["Score", 0],
    ],
  });
  const texts = ["Non", "0", "2 janv. 1990"].map((text) => ({ kind: "text", text }));
  expect([false, 0, "1990-01-02"].map(readSnapshot)).toEqual(texts);
});

test.each([
  ["data:image/png;base64,AAAA", "picture"],
  ["data:image/svg+xml;base64,AAAA", "text"],
  ["data:image/png,AAAA", "text"],
  ["<img src=x onerror=alert(1)>", "text"],
])("%s is shown as a %s", (value, kind) => {
  expect(readSnapshot(value)?.kind).toBe(kind);
});
