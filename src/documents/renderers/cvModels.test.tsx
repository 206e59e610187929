/*
 * Lays out sample CVs in a real browser preview and checks the finished pages. The main suite
 * crosses every model with every sample, looking for layout faults, lost text, missing pictures
 * and markup that should not reach the page. The later tests aim at single page-break rules with
 * content made long on purpose. They all go through `layOut`, which returns only once pagination
 * has ended, so the assertions never read a half-built page.
 */
import { layoutFaults, withoutSpaces } from "@tests/helpers/layoutFaults";
import { describe, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createTasmioDocumentDefinition } from "../model/createTasmioDocumentDefinition";
import { toDatedItems } from "../model/cvItems";
import { cvModelIds } from "../model/cvModelCatalog";
import { DocumentPreview } from "../preview/DocumentPreview";
import type { Cv } from "../records/cv";
import { hasVisibleText } from "../records/sectionContent";
import { itemListSections, tagSections } from "../records/sectionKeys";
import { cvSampleNames, sampleCv } from "../samples/cvSamples";
import { markupRanFlag } from "../samples/hostileCv";
import { formatItemDateRange } from "./shared/formatItemDateRange";

const layOut = async (cv: Cv) => {
  const definition = createTasmioDocumentDefinition(cv);
  const { container } = await render(<DocumentPreview definition={definition} />);
  // Either marker ends the wait. Waiting for the ready marker alone would turn a layout error into
  // a 20-second timeout that hides its message; this way the next assertion shows it.
  const finished = '[data-document-layout-ready="true"], [data-document-layout-error]';
  const preview = await vi.waitUntil(() => container.querySelector(finished), { timeout: 20_000 });
  expect(preview.getAttribute("data-document-layout-error")).toBeNull();
  return { definition, pages: [...preview.querySelectorAll("[data-document-visible-page]")] };
};

/** The paragraphs and list items of a rich text. */
const blocksOf = (html = "") =>
  [...new DOMParser().parseFromString(html, "text/html").querySelectorAll("p, li")].map((block) => block.textContent);

/** What every model must print. */
const requiredTexts = ({ content, render: { dates } }: Cv) =>
  [
    content.nom,
    content.prenom,
    content.titre,
    content.email,
    content.adresse,
    content.nationalite,
    ...content.telephones,
    ...content.champsPersonnalises.map(({ value }) => value),
    ...content.langues.map(({ nom }) => nom),
    ...tagSections.flatMap((key) => content[key]),
    ...itemListSections
      .flatMap((key) => toDatedItems(key, content[key]))
      .flatMap((item) => [
        item.titre,
        item.lieu,
        item.ville,
        formatItemDateRange(item, dates, true),
        ...blocksOf(item.description),
      ]),
    ...[content.profil, content.footer, ...content.sectionsPersonnalisees.map(({ contenu }) => contenu)].flatMap(
      blocksOf,
    ),
  ].flatMap((text) => (text && hasVisibleText(text) ? [text] : []));

/** Column after column, so that a text cut between two pages reads whole; then the page headers. */
const printedText = (pages: Element[], columnCount: number) => {
  // Each inner list follows one column through the pages. With two columns and three pages the
  // order is column 0 on pages 1, 2, 3, then column 1 on pages 1, 2, 3. A page that lacks a slot
  // gives undefined, which adds no text.
  const columns = Array.from({ length: columnCount }, (_, index) =>
    pages.map((page) => page.querySelectorAll(".document-pagination-slot")[index]),
  );
  // The whole first page is added because its header lies outside the column slots. Its column
  // text then appears twice, which does no harm since callers only test whether a text is
  // included.
  return withoutSpaces([...columns.flat(), pages[0]].map((element) => element?.textContent).join(""));
};

/**
 * The accepted page counts for each sample; they are ranges because the models fill their pages
 * differently.
 */
const pageCounts = { short: [1], long: [2, 3, 4], hostile: [2, 3, 4, 5, 6, 7, 8] };

describe.each(cvModelIds)("model %s", (modelId) => {
  test.each(cvSampleNames)("lays out the %s CV", async (name) => {
    const cv = sampleCv(modelId, name);
    const { definition, pages } = await layOut(cv);
    const text = printedText(pages, definition.columns.length);
    const pictures = pages.flatMap((page) => [...page.querySelectorAll("img")].map(({ alt }) => alt));

    // Comparing with an empty list, here and below, makes a failure print the faults or the
    // missing texts themselves.
    expect(layoutFaults(pages, definition)).toEqual([]);
    expect(requiredTexts(cv).filter((required) => !text.includes(withoutSpaces(required)))).toEqual([]);
    // The exact list also catches a picture drawn twice, for example once in a column and once in
    // the page header.
    expect(pictures.sort()).toEqual(cv.content.signatureImage ? ["Photo", "Signature"] : ["Photo"]);
    expect(pageCounts[name]).toContain(pages.length);
    // Rich text in the samples may hold such elements and attributes; none may survive into the
    // pages, and the flag tested next shows that no sample markup ran.
    expect(pages.flatMap((page) => [...page.querySelectorAll("script, style, a, [onclick], [onerror]")])).toEqual([]);
    expect(document.body.dataset[markupRanFlag]).toBeUndefined();
    // These sections of the "hostile" sample must leave no trace, not even a title.
    for (const emptySection of ["diplomes", "qualites", "portfolio", "customSection:vide", "customSection:script"])
      if (name === "hostile") expect(document.querySelector(`[data-section="${emptySection}"]`)).toBeNull();
  });

  test("lays out a CV without a photo on three pages or more, within the widest margins", async () => {
    const long = sampleCv(modelId, "long");
    const { content, layout, ...cv } = long;
    const margins = { ...layout.margins, top: 3, right: 3, bottom: 3, left: 3 };
    // A photo made of one space must count as no photo. The required texts can still be taken from
    // the unchanged sample, because they do not include the photo.
    const { definition, pages } = await layOut({
      ...cv,
      content: { ...content, photo: " " },
      layout: { ...layout, margins },
    });
    const text = printedText(pages, definition.columns.length);

    expect(pages.length).toBeGreaterThanOrEqual(3);
    expect(layoutFaults(pages, definition)).toEqual([]);
    expect(requiredTexts(long).filter((required) => !text.includes(withoutSpaces(required)))).toEqual([]);
  });
});

test("an item's heading is never cut, and never ends a page without the start of its description", async () => {
  const { content, ...cv } = sampleCv("ats", "short");
  // Descriptions of one to four paragraphs give the items different heights, so that page breaks
  // fall at varied points within them. The place of forty words makes the heading long enough to
  // wrap.
  const experiences = Array.from({ length: 60 }, (_, index) => ({
    titre: "Poste",
    lieu: Array(40).fill("Lieu").join(" "),
    description: "<p>Tâche</p>".repeat(1 + (index % 4)),
  }));
  const { pages } = await layOut({ ...cv, content: { ...content, experiences } });

  expect(pages.length).toBeGreaterThan(4);
  // A page whose text ends in "Poste" or "Lieu" would have a heading cut or left without its
  // description; a proper page ends in "Tâche". The page count above makes sure that there were
  // breaks to test.
  expect(pages.filter((page) => /(Poste|Lieu)\s*$/.test(page.textContent))).toEqual([]);
});

test.each([
  ["azur", "tightest", { section: 0, paragraph: 0, title: 0, lineHeight: 1 }],
  ["classique", "widest", { section: 30, paragraph: 30, title: 30, lineHeight: 3 }],
])("%s keeps its contact rows on one page at the %s spacing", async (modelId, _, spacing) => {
  const { render, ...cv } = sampleCv(modelId, "long");
  const { pages } = await layOut({ ...cv, render: { ...render, spacing } });
  // Exactly one page may hold contact rows: two would mean that the block was cut, none that it
  // was lost.
  expect(pages.filter((page) => page.querySelector(".cv-azur-info, .cv-classic-info"))).toHaveLength(1);
});

test.each(["rubis", "azur"])("%s cuts a profile longer than a page, and its title keeps its style", async (modelId) => {
  const { content, render, ...cv } = sampleCv(modelId, "short");
  const { definition, pages } = await layOut({
    ...cv,
    content: { ...content, profil: "<p>Une ligne du profil.</p>".repeat(70) },
    render: { ...render, titles: { ...render.titles, fontFamily: "Lora" } },
  });
  // Each model has its own title class, and the selector takes whichever exists. If neither does,
  // `title` is null and the font assertion fails.
  const title = pages[0]?.querySelector(".cv-rubis-profile-card-title, .cv-azur-title");

  expect(layoutFaults(pages, definition)).toEqual([]);
  expect(pages[1]?.textContent).toContain("Une ligne du profil.");
  expect(title && getComputedStyle(title).fontFamily).toBe("Lora");
});
