/*
 * Checks that each style patch changes its own part of a CV and nothing else. Sample patches are
 * merged one after the other into a fresh CV, a reset or a model switch goes on top, and the
 * result is compared with a CV that lacks the undone changes. Whole CVs are compared, so a stray
 * change to another field fails too.
 */
import { expect, test } from "vitest";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { mergeCvPatch, resetCvFormats, resetCvOrganisation, resetCvStyle, switchCvModel } from "./cvStylePatch";

const fresh = normalizeCv({ id: 4, modelCv: "moderne", content: { nom: "Rabe" } });

const changes = {
  colour: { render: { couleurCv: "#000000" }, layout: { titresSections: { profil: "Moi" } } },
  style: {
    render: { titles: { italic: true }, spacing: { section: 9 }, typography: { fontFamily: "Lora" } },
    layout: { margins: { mode: "independent", top: 1, right: 2, bottom: 3, left: 1 } },
  },
  formats: {
    render: { dates: { formatKind: "nombre" }, languages: { color: "#111111" } },
    layout: { sectionColumns: { langues: 2 } },
  },
  organisation: {
    layout: { ordreSection: fresh.layout.ordreSection.toReversed(), placementSections: { profil: "leftAtoms" } },
  },
} as const;

/**
 * Leaving out the group named `kept` gives the CV that a reset of that group must produce. Without
 * an argument all four groups are merged.
 */
const changedExcept = (kept?: string) =>
  Object.entries(changes).reduce((cv, [name, patch]) => (name === kept ? cv : mergeCvPatch(cv, patch)), fresh);

test("a patch of one field leaves the other fields of its group", () => {
  expect(mergeCvPatch(fresh, { render: { titles: { italic: true } } })).toEqual({
    ...fresh,
    render: { ...fresh.render, titles: { ...fresh.render.titles, italic: true } },
  });
});

// The names double as keys of `changes`, so they must match them.
test.each([
  ["style", resetCvStyle],
  ["formats", resetCvFormats],
  ["organisation", resetCvOrganisation],
])("resetting the %s undoes its own changes and no other", (name, reset) => {
  const cv = changedExcept();
  expect(mergeCvPatch(cv, reset(cv))).toEqual(changedExcept(name));
});

test("another model brings all its defaults, and keeps the content and the person's own titles", () => {
  const cv = changedExcept();
  expect(mergeCvPatch(cv, switchCvModel(cv, "classique"))).toEqual(
    normalizeCv({ id: 4, modelCv: "classique", content: { nom: "Rabe" }, layout: changes.colour.layout }),
  );
});
