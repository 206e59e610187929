import { expect, test } from "vitest";
import { getVisibleSectionKeys } from "@/documents/records/activeSections";
import { type CvContent, defaultCvContent } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { baseCvSections, type KnownSectionKey } from "@/documents/records/sectionKeys";
import { cvSectionStats, toggleCvSection } from "./cvSections";

test.each<[KnownSectionKey, Partial<CvContent>, number, number]>([
  ["infos", { nom: "Rabe", titre: " ", telephones: ["", "034"] }, 2, 5],
  ["profil", { profil: "<p> </p>" }, 0, 1],
  ["langues", {}, 0, 1],
  ["langues", { langues: [{ nom: "Anglais" }, { nom: "", niveau: 0, mode: "level" }] }, 1, 2],
  ["portfolio", { portfolio: [{ label: "", url: "", type: "site" }] }, 0, 1],
  ["experiences", { experiences: [{ titre: "Caissière" }, { id: 3, finAujourdHui: true }] }, 1, 2],
  ["competences", { competences: ["Excel", "Caisse"] }, 2, 2],
])("%s with %j has %i of %i items filled in", (section, content, filled, total) => {
  expect(cvSectionStats({ ...defaultCvContent, ...content }, section)).toEqual({
    filled,
    total,
    done: filled === total,
  });
});

test("the custom sections go off together, and come back with their text", () => {
  const cv = normalizeCv({ content: { sectionsPersonnalisees: [{ id: "a", contenu: "Chorale" }] } });
  const without = toggleCvSection(cv, "sectionsPersonnalisees", false);
  expect(getVisibleSectionKeys(without)).toEqual(baseCvSections);
  expect(toggleCvSection(without, "sectionsPersonnalisees", true).layout.ordreSection).toContain("customSection:a");
});
