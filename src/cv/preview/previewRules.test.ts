/*
 * Tables of cases check three pure rules of the preview: which stored item a click opens, how an
 * address is read and which zoom fits a page. The click cases share one normalised CV.
 */
import { expect, test } from "vitest";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { clickedSection } from "./clickedSection";
import { readPreviewRoute } from "./readPreviewRoute";
import { fitZoom } from "./useComputedZoom";

/**
 * Blank entries stand before or between filled ones so that shown and stored positions differ:
 * "Caissière" is shown at 1 but stored at 2.
 */
const { content } = normalizeCv({
  content: {
    experiences: [{ titre: "Vendeuse" }, { titre: "", finAujourdHui: false }, { titre: "Caissière" }],
    langues: [
      { nom: " ", niveau: 3 },
      { nom: "Malgache", niveau: 5 },
    ],
    competences: ["", "Caisse"],
  },
});

test.for([
  ["LunevoHeader", null, { section: "infos" }],
  ["identite", null, { section: "infos" }],
  ["infos", 2, { section: "infos" }],
  ["customSection:a", null, { section: "sectionsPersonnalisees" }],
  ["experiences", null, { section: "experiences" }],
  ["experiences", 1, { section: "experiences", focusIndex: 2 }],
  ["langues", 0, { section: "langues", focusIndex: 1 }],
  ["competences", 0, { section: "competences", focusIndex: 1 }],
  ["decor", 0, null],
] as const)("a click on %s at shown position %s opens the stored item", ([key, shownIndex, opened]) => {
  // `toEqual` takes an undefined `focusIndex` as absent, which the cases that expect a section
  // alone rely on.
  expect(clickedSection(content, key, shownIndex)).toEqual(opened);
});

const draftId = "local-document-1b9d6bcd-bbfd-4b2d-9b5d-ab8dfbbd4bed";

test.for([
  ["cv", "local-1-a", { id: "local-1-a" }],
  ["lettre", "12", { documentId: 12 }],
  ["demande", draftId, { documentId: draftId }],
  ["lettre", "0012", { problem: "Identifiant de document TASMIO invalide." }],
  ["lettre", "local-document-xyz", { problem: "Identifiant de document TASMIO invalide." }],
  ["facture", "12", { problem: "Type de document TASMIO invalide." }],
] as const)("reads the address %s/%s", ([documentType, id, route]) => {
  // Only the listed keys are compared, so a letter's `documentType` goes unchecked here.
  expect(readPreviewRoute(documentType, id)).toMatchObject(route);
});

// An A4 page is 210 mm wide: 397 / (210 × 3.7795) ≈ 0.5002, rounded to 0.5. A measure of 0 falls
// back to 96 / 25.4; the last two cases meet the limits 1 and 0.05.
test.for([
  [397, 3.7795, "width", 0.5],
  [397, 0, "width", 0.5],
  [397, 3.7795, "height", 0.354],
  [2000, 3.7795, "width", 1],
  [30, 3.7795, "width", 0.05],
] as const)("%s px at %s px a millimetre, fitted by %s, give a zoom of %s", ([available, perMm, mode, zoom]) => {
  expect(fitZoom(available, perMm, mode)).toBe(zoom);
});
