/*
 * Checks how the audit's address is read and written back, including the defaults and which error
 * comes first.
 */
import { expect, test } from "vitest";
import { readAuditSettings, writeAuditSettings } from "./auditSettings";

const read = (search: string) => readAuditSettings(new URLSearchParams(search));

// Blank sections count as none, and duplicates are dropped. A parameter that was already there
// keeps its place; a missing one goes to the end.
test.each([
  ["", "?model=classique&scenario=short"],
  ["?vue=2&model=ats&sections= ", "?vue=2&model=ats&scenario=short"],
  ["?sections=signature, projets,projets", "?sections=projets,signature&model=classique&scenario=short"],
])("the address %j is written back as %s", (search, expected) => {
  // Decoded first, because `URLSearchParams` writes the comma as %2C.
  expect(decodeURIComponent(writeAuditSettings(search, read(search)))).toBe(expected);
});

// Two rows hold two mistakes each: sections are checked before the model, and the model before the
// scenario.
test.each([
  ["?model=x&sections=projets,foo", "La section facultative du diagnostic est invalide: foo."],
  ["?sections=projets,,signature", "La section facultative du diagnostic est invalide: ."],
  ["?model=&scenario=x", "Le modèle du diagnostic de pagination CV est invalide."],
  ["?scenario=x", "Le scénario du diagnostic de pagination CV est invalide."],
])("the address %s is refused", (search, message) => {
  expect(() => read(search)).toThrow(message);
});
