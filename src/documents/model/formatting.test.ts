/*
 * Checks how stored CV values become text: ages and dates, numbered section titles, list items
 * brought to one dated shape, and sizes for CSS. A birth date that can't be read comes back as
 * typed, while a bad CSS value throws a sentence that names the field, here x.
 */
import { afterEach, expect, test, vi } from "vitest";
import { toCssFontSize, toCssMillimetres, toPositiveNumberText } from "./cssValues";
import { formatBirthDate, formatDateParts } from "./cvDates";
import { toDatedItems } from "./cvItems";
import { formatSectionTitle } from "./cvText";

// The birth dates run on a set clock, which would otherwise carry over into the tests after them.
afterEach(() => vi.useRealTimers());

// On 1 March 2023 a birth on 1 March 2000 gives 23 years, and one on 2 March still 22. 02/03/2000
// is read day first, as 2 March.
test.each([
  ["2000-03-01", "age", "23 ans"],
  ["2000-03-02", "age", "22 ans"],
  ["02/03/2000", "age", "22 ans"],
  ["2000-13-45", "age", "2000-13-45"],
  ["vers 1990", "age", "vers 1990"],
  ["vers 1990", "long", "vers 1990"],
  ["1995-01-24", "long", "24 janvier 1995"],
  ["24/01/1995", "short", "24 janv. 1995"],
  ["January 24, 1995", "numericDot2", "24.01.95"],
])("born %s, as %s on 1 March 2023: %s", (value, format, expected) => {
  // Months count from 0, so 2 is March. At five past midnight local time, a zone ahead of UTC
  // still has 28 February in UTC, and an age counted in UTC would be a year short.
  vi.setSystemTime(new Date(2023, 2, 1, 0, 5));
  expect(formatBirthDate(value, format)).toBe(expected);
});

// Numbers are padded to two digits, and an empty day is left out. Month 13 takes the day with it
// and leaves the year; a month without a year gives nothing.
test.each([
  [{ jour: "", mois: "3", annee: "2021", format: "nombre" }, "03/2021"],
  [{ jour: "5", mois: "3", annee: "2021", format: "nombre", numbersSeparator: "-", numbersYear: "2" }, "05-03-21"],
  [{ jour: "", mois: "03", annee: "2021" }, "mars 2021"],
  [{ jour: "05", mois: "13", annee: "2021" }, "2021"],
  [{ mois: "03" }, ""],
] as const)("date %j reads %s", (parts, expected) => expect(formatDateParts(parts)).toBe(expected));

// Letters count like spreadsheet columns: 28 = 26 + 2 gives AB, 702 = 26 × 26 + 26 gives ZZ.
// Without a number the separator goes too.
test.each([
  ["alpha", 28, "AB) Titre"],
  ["alpha", 702, "ZZ) Titre"],
  ["roman", 1994, "MCMXCIV) Titre"],
  ["numeric", 3, "3) Titre"],
  ["none", 3, "Titre"],
] as const)("%s title number %i: %s", (numberingStyle, index, expected) => {
  expect(formatSectionTitle(" Titre ", index, { numberingStyle, numberingSeparator: ")" })).toBe(expected);
});

test("a project and a prize take the dated shape, the project with its link once, escaped", () => {
  const project = {
    titre: "Site",
    role: "Chef",
    debutAnnee: "2021",
    finAujourdHui: true,
    lien: "x.mg/?a=1&region=2",
    description: "<p>Fait</p>",
  };
  // The empty project yields no item.
  expect(toDatedItems("projets", [{}, project])).toMatchObject([
    {
      titre: "Site",
      lieu: "Chef",
      ville: "",
      debutAnnee: "2021",
      finAujourdHui: true,
      description: "<p>Fait</p><p>x.mg/?a=1&amp;region=2</p>",
    },
  ]);
  // The b tags go, but "<2" stays, as it opens no tag, and so does the plain title "List<String>".
  const achievement = { titre: "List<String>", resultat: "<b>Délai</b> <2 jours, satisfaction >95 %" };
  expect(toDatedItems("realisations", [achievement])).toMatchObject([
    { titre: "List<String>", lieu: "Délai <2 jours, satisfaction >95 %" },
  ]);
  const prize = { titre: "Trophée", organisme: "Forum", dateMois: "10", dateAnnee: "2022" };
  expect(toDatedItems("prixDistinctions", [prize])).toMatchObject([
    { titre: "Trophée", lieu: "Forum", ville: "", debutMois: "10", debutAnnee: "2022" },
  ]);
});

test.each([
  [toCssFontSize, " 10.50 ", "10.5pt"],
  [toCssFontSize, "0.9rem", "0.9rem"],
  [toCssMillimetres, " 12 mm ", "12mm"],
  [toCssMillimetres, 0, "0mm"],
])("CSS value %#", (check, value, expected) => expect(check(value, "x")).toBe(expected));

// Zero passes as a length in millimetres above, but not as a strictly positive number.
test.each([
  ["x utilise une unité non prise en charge.", toCssFontSize, "11 pc"],
  ["x doit être un nombre valide.", toCssFontSize, "pt"],
  ["x doit être exprimé en millimètres.", toCssMillimetres, "6 cm"],
  ["x doit être strictement positif.", toPositiveNumberText, 0],
])("refuses: %s", (message, check, value) => expect(() => check(value, "x")).toThrow(message));
