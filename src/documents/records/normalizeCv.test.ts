/*
 * Pins down how an incomplete or oddly typed CV becomes a complete one, and which sections are
 * then edited and drawn. The first group runs whole records through normalizeCv and compares the
 * layout, the render settings and the error messages. The tables after it test margin snapping and
 * the rule for when a section has content, one case per row. The last test follows one CV through
 * both the drawing order and the editing steps. The tests share no changing state, so they can run
 * in any order.
 */
import { describe, expect, test } from "vitest";
import { getActiveSectionSteps, getRenderSectionOrder } from "./activeSections";
import type { StoredCv } from "./cv";
import { normalizeMargins } from "./cvMargins";
import { assertCvModelId } from "./cvModelIds";
import { buildPayloadFromCv, normalizeCv } from "./normalizeCv";
import { sectionHasContent } from "./sectionContent";

/** A record as the server or a draft hands it over, whatever its types. */
const stored = (record: object): StoredCv => JSON.parse(JSON.stringify(record));

describe("normalizeCv", () => {
  test("a stored order goes first and the rest follows canonically; a blank title becomes the generic one", () => {
    // No sectionsActives is stored here, yet qualites ends up in the order because the content
    // fills it.
    const { layout } = normalizeCv({
      modelCv: "classique",
      content: { qualites: ["Calme"] },
      layout: { ordreSection: ["profil"], titresSections: { experiences: " ", profil: "Moi" } },
    });
    expect(layout.ordreSection.join()).toBe(
      "profil,infos,diplomes,experiences,formations,competences,langues,qualites",
    );
    expect(layout.titresSections).toMatchObject({
      experiences: "Expériences professionnelles",
      profil: "Moi",
      infos: "Coordonnées",
    });
    // Nothing is stored for the margins, so these 2 cm are the model's own and not the general
    // default of 1 cm.
    expect(layout.margins).toEqual({ mode: "equal", top: 2, right: 2, bottom: 2, left: 2 });
  });

  test("an empty order and an empty placement give the model's; one stored placement replaces them all", () => {
    const { layout } = normalizeCv({ content: {}, layout: { ordreSection: [], placementSections: {} } });
    expect(layout.ordreSection.join()).toBe("infos,competences,langues,profil,formations,diplomes,experiences");
    // No modelCv is given, so the default model supplies these sides, even for references, which
    // has no content here.
    expect(layout.placementSections).toMatchObject({ references: "leftAtoms", profil: "rightAtoms" });

    const placementSections = { profil: "leftAtoms" } as const;
    // An exact comparison: it would fail if the model's sides for other sections were mixed in.
    expect(normalizeCv({ content: {}, layout: { placementSections } }).layout.placementSections).toEqual(
      placementSections,
    );
  });

  test("a listed custom section that does not exist is active but not ordered", () => {
    const { layout } = normalizeCv(
      stored({ content: {}, layout: { sectionsActives: ["centre_interets", "customSection:9", "x"] } }),
    );
    // The first seven entries are the base sections, which are switched on without being listed.
    // After them the old spelling comes out as centreInterets, and "x" is dropped as an unknown
    // key.
    expect(layout.sectionsActives.slice(7)).toEqual(["centreInterets", "customSection:9"]);
    expect(layout.ordreSection).toContain("centreInterets");
    // An order may only name sections that can be shown, and no entry of the content has the id 9.
    expect(layout.ordreSection).not.toContain("customSection:9");
  });

  test("blank settings take the model's, false and 0 stay, unknown keys travel, and a second pass changes nothing", () => {
    const cv = normalizeCv(
      stored({
        extra: 1,
        content: { custom_1: "x" },
        render: { couleurCv: " ", titles: { bold: false, fontSize: null, extra: 2 }, spacing: { section: 0 } },
      }),
    );
    expect(cv).toMatchObject({
      extra: 1,
      content: { custom_1: "x", nom: "" },
      render: {
        couleurCv: "#0C4A6E",
        titles: { bold: false, fontSize: "12pt", uppercase: true, extra: 2 },
        spacing: { section: 0, paragraph: 2 },
      },
    });
    // A stable second pass matters because buildPayloadFromCv normalises whatever it is given,
    // including a CV that has already been through normalizeCv.
    expect(normalizeCv(cv)).toEqual(cv);
  });

  test.each(["#0af", "rgb(1, 2, 3)", "teal"])("the colour %s stays", (couleurCv) => {
    expect(normalizeCv({ content: {}, render: { couleurCv } }).render.couleurCv).toBe(couleurCv);
  });

  test("what is no colour gives way to the model's own: the reader's browser would fetch it", () => {
    const color = 'url("https://exemple.mg/vu.png")';
    const cv = { modelCv: "classique", content: {} };
    const render = { couleurCv: color, background: color, languages: { color } };
    // The result must equal that of a CV with no render at all, which covers the main colour, the
    // background and the language colour together.
    expect(normalizeCv({ ...cv, render })).toEqual(normalizeCv(cv));
  });

  // A null model is refused where an absent one would take the default, the missing render is
  // reported with the CV's id, and model ids are matched with their exact case and spacing.
  test.each([
    ["Le contenu du CV est absent ou invalide.", () => normalizeCv(stored({ content: [] }))],
    ["Le modèle CV est absent ou invalide.", () => normalizeCv({ modelCv: null, content: {} })],
    ["Le modèle CV par défaut x est invalide.", () => normalizeCv({ content: {} }, "x")],
    ["Le texte de la section TASMIO est invalide.", () => normalizeCv(stored({ content: { qualites: [{}] } }))],
    ["CV.render manquant pour cv id=4", () => buildPayloadFromCv({ id: 4, content: {} })],
    ["L’identifiant du modèle CV ne doit contenir aucun espace périphérique.", () => assertCvModelId(" moderne")],
    ["Le modèle CV Moderne est inconnu.", () => assertCvModelId("Moderne")],
  ])("refuses: %s", (message, run) => expect(run).toThrow(message));
});

// The sides are listed as top, right, bottom, left. In the fourth row right and bottom are absent
// and follow the top of 0.7, which snaps to 0.5. In the fifth, Number(null) is 0, so the nearest
// choice is 0.5, while 9 is held at 3.
test.each([
  [{ top: 1.8 }, [2, 2, 2, 2]],
  [{ left: "2.25" }, [2, 2, 2, 2]],
  [{ top: 0.75 }, [1, 1, 1, 1]],
  [{ mode: "independent", top: 0.7, left: 2.6 }, [0.5, 0.5, 0.5, 2.5]],
  [{ mode: "independent", top: null, right: 9 }, [0.5, 3, 0.5, 0.5]],
  [{ mode: "independent" }, [1, 1, 1, 1]],
])("margins %j snap to %j", (margins, sides) => {
  const { top, right, bottom, left } = normalizeMargins(margins);
  expect([top, right, bottom, left]).toEqual(sides);
});

// A language needs a name, so a level alone does not count. An id, finAujourdHui or type does not
// count either, since a new item already holds them, but a year stored as a number does.
test.each([
  ["profil", "<p>&nbsp;</p>", false],
  ["competences", '["Excel"]', true],
  ["competences", "[pas du JSON", false],
  ["langues", [{ nom: " ", niveau: 4 }], false],
  ["experiences", [{ id: 3, finAujourdHui: true }], false],
  ["experiences", [{ debutAnnee: 2020 }], true],
  ["portfolio", [{ label: "", type: "site" }], false],
])("section %s holding %j has content: %s", (key, value, expected) => {
  expect(sectionHasContent({ [key]: value }, key)).toBe(expected);
});

test("draws filled sections once, the signature last, and custom sections under their own key", () => {
  // An id of 0 is valid and gives "customSection:0"; the entry with a blank id is left out.
  const sectionsPersonnalisees = [
    { id: 0, contenu: "A" },
    { id: "", contenu: "B" },
  ];
  const content = { footer: "Fin", profil: "Moi", qualites: ["Calme"], sectionsPersonnalisees };
  const cv: StoredCv = { content, layout: { ordreSection: ["signature", "qualites", "diplomes", "qualites"] } };

  // The empty diplomes is skipped although it is listed, the repeated qualites is drawn once, and
  // the signature moves from first to last.
  expect(getRenderSectionOrder(cv)).toEqual(["qualites", "profil", "customSection:0", "signature"]);
  // Editing has a single step for all custom sections, where drawing has one key for each.
  expect(getActiveSectionSteps(cv).slice(7)).toEqual(["qualites", "signature", "sectionsPersonnalisees"]);
  // An explicit empty list turns the optional sections off even though they have content; profil
  // stays because base sections cannot be turned off.
  expect(getRenderSectionOrder({ content, layout: { sectionsActives: [] } })).toEqual(["profil"]);
});
