/*
 * Checks how frozen JSON becomes a tree of parts: blanks dropped, CV items given a title and
 * facts, long nested lists cut, and pictures told apart from other strings.
 */
import { expect, test } from "vitest";
import { readSnapshot } from "./readSnapshot";

const text = (shown: string) => ({ kind: "text", text: shown });

test("a frozen document lists what it says, without its blanks", () => {
  // Null and "" are blanks, but `false` and 0 are answers and must stay.
  expect(readSnapshot({ dateNaissance: "1990-01-02", note: "", lien: null, actif: false, score: 0 })).toEqual({
    kind: "details",
    details: [
      ["Date de naissance", text("2\u00a0janv.\u00a01990")],
      ["Actif", text("Non")],
      ["Score", text("0")],
    ],
    rest: 0,
  });
});

// The last case has no key that can name it, so it falls back to a labelled block.
test.each([
  [{ nom: "Malgache" }, text("Malgache")],
  [
    { nom: "Anglais", niveau: 3, mode: "level", text: "" },
    { title: "Anglais", facts: "niveau 3 sur 5", details: null },
  ],
  [
    {
      titre: "Vendeuse",
      lieu: "Épicerie",
      debutMois: "3",
      debutAnnee: 2021,
      finAujourdHui: true,
      description: "Caisse",
    },
    {
      title: "Vendeuse",
      facts: "Épicerie · mars 2021 – en cours",
      details: { details: [["Description", text("Caisse")]] },
    },
  ],
  [{ finAujourdHui: false, autre: "Rien" }, { kind: "details" }],
])("an item of a CV reads as on the CV: %j", (item, shown) => {
  expect(readSnapshot([item])).toMatchObject({ items: [shown] });
});

test("lists in one another are cut where the page would freeze, and say how much is left out", () => {
  // The page has room for 2000 values. The outer list takes 1 and a full inner list 101, itself
  // and 100 texts, so nineteen of them leave 1999 - 1919 = 80. The twentieth takes 1 for itself
  // and shows 79 texts, which leaves out 71 of its 150.
  const lists = readSnapshot(Array(90).fill(Array(150).fill("a")));
  if (lists?.kind !== "list") expect.fail("No list");
  expect(lists.items).toHaveLength(20);
  expect(lists.rest).toBe(70);
  expect(lists.items[0]).toMatchObject({ rest: 50 });
  expect(lists.items.at(-1)).toMatchObject({ rest: 71 });
});

test.each([
  ["data:image/png;base64,AAAA", "picture"],
  ["data:image/svg+xml;base64,AAAA", "text"],
  ["data:image/png,AAAA", "text"],
  ["<img src=x onerror=alert(1)>", "text"],
])("%s is shown as a %s", (value, kind) => {
  expect(readSnapshot(value)?.kind).toBe(kind);
});
