/*
 * Renders small documents in a real preview, freezes them for the PDF and parses the resulting
 * HTML to look at it. Some tests check what the snapshot keeps or changes: lines, page size,
 * selectors, pictures and fonts. The others give content that must make the export reject, and
 * check the sentence the person gets. Nearly all go through `freeze`, which returns the live
 * preview beside its frozen copy.
 */
import { atom, laidOutPages, plainDefinition } from "@tests/helpers/files/plainDocument";
import type { ReactNode } from "react";
import { beforeAll, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { DocumentDefinition } from "../atoms/documentDefinition";
import { DocumentPreview } from "../preview/DocumentPreview";
import { buildFrozenDocumentPdfHtml, type LayoutSignature } from "./buildFrozenDocumentPdfHtml";
import { splitSelectors } from "./snapshot/styleRules";

// The export refuses a page whose html element has no language.
beforeAll(() => {
  document.documentElement.lang = "fr";
});

/** Not waiting for the pages: the snapshot does. */
const freeze = async (
  content: ReactNode,
  { zoom = 1, ...more }: Partial<DocumentDefinition> & { zoom?: number } = {},
) => {
  // The atom's name, block, comes back in the refusal of an element that is too tall for a page.
  const definition = plainDefinition([atom("block", content, { section: "profil" })], more);
  const { container } = await render(<DocumentPreview definition={definition} zoom={zoom} onElementClick={() => {}} />);
  // The quotes in the title must survive being escaped and parsed again; the first test reads the
  // title back.
  const html = await buildFrozenDocumentPdfHtml(container, 'Le "CV"');
  return { container, frozen: new DOMParser().parseFromString(html, "text/html") };
};

const linesOf = (frozen: Document) => [...frozen.querySelectorAll<HTMLElement>("[data-document-pdf-frozen-line]")];

/**
 * A blank square PNG as a data URL, so the tests need no picture file.
 */
const picture = (pixels: number) => {
  const canvas = Object.assign(document.createElement("canvas"), { width: pixels, height: pixels });
  return canvas.toDataURL();
};

test.each([1, 0.5])(
  "at zoom %d the snapshot has A4 pages and the same lines, and the preview stays as it was",
  async (zoom) => {
    // 60 pixels hold two of these words but not three, so the text breaks after bbb, inside the
    // bold element, and again after ddd.
    const paragraph = (
      <p style={{ width: 60, textAlign: "justify" }}>
        aaa <b>bbb ccc ddd eee</b>
      </p>
    );
    const { container, frozen } = await freeze(paragraph, { zoom });

    // Each line has its own b with its share of the bold words. A line that the browser had
    // wrapped is justified to its end, the last one is not.
    expect(
      linesOf(frozen).map((line) => [line.textContent, line.querySelector("b")?.textContent, line.style.textAlignLast]),
    ).toEqual([
      ["aaa bbb ", "bbb ", "justify"],
      ["ccc ddd ", "ccc ddd ", "justify"],
      ["eee", "eee", "auto"],
    ]);
    // The first rectangle is the pages layer itself, the second its first page. 210 × 297 mm at 96
    // pixels an inch is about 793.7 × 1122.5, at zoom 0.5 too, because the layer is measured at
    // scale 1.
    const { documentPdfLayoutSignature = "", documentPdfFonts } = frozen.querySelector("div")?.dataset ?? {};
    const { rects }: LayoutSignature = JSON.parse(documentPdfLayoutSignature);
    expect([rects[1]?.width, rects[1]?.height]).toEqual([expect.closeTo(793.7, 1), expect.closeTo(1122.5, 1)]);
    expect(documentPdfFonts).toBe("Lato:400:normal,Lato:700:normal");
    expect(frozen.title).toBe('Le "CV"');
    // What serves only clicking, focus or measuring on screen has no place in the copy.
    expect(
      frozen.querySelector("[role], [tabindex], [class*=clickable], .document-pagination-measure-host"),
    ).toBeNull();
    expect(frozen.querySelector<HTMLElement>(".document-preview-pages")?.style.zoom).toBe("1");

    // The live page still has its zoom and its clickable elements, so freezing left no trace on
    // it.
    const [page] = await laidOutPages(container);
    expect(page?.getBoundingClientRect().width).toBeCloseTo(793.7 * zoom, 0);
    expect(page?.querySelector(".document-element-clickable")).not.toBeNull();
  },
);

// Neither the flex box nor the paragraph with an inline block gets frozen lines. The plain
// paragraph must be there, because a document without a single frozen line is refused.
test("a block that holds a flex box or a drawing is left to wrap by itself", async () => {
  const { frozen } = await freeze(
    <>
      <p>Figé</p>
      <div>
        <div style={{ display: "flex", width: 60, padding: 4 }}>aaa bbb ccc</div>
      </div>
      <p>
        Anglais <span style={{ display: "inline-block", width: 640 }} />
      </p>
    </>,
  );
  expect(linesOf(frozen).map(({ textContent }) => textContent)).toEqual(["Figé"]);
});

test("only the selectors that match are carried, and a stored font name can’t close the style element", async () => {
  // Of the four selectors, html stands above the frozen root and .absent matches nothing, so both
  // go. The comma inside :is() must not split its selector.
  await render(<style>{'.cv-section:is(.a, .b), html, .absent, .x::before { content: "•" }'}</style>);
  const content = (
    <>
      <p className="cv-section a">Un</p>
      <p className="x">Deux</p>
    </>
  );
  const { frozen } = await freeze(content, { appearanceStyle: { fontFamily: 'Lato, "</style><img src=x>"' } });
  expect(frozen.querySelector("style")?.textContent).toContain(".cv-section:is(.a, .b),\n.x::before{");
  // If the font name had closed the style element, the parser would have built this img from the
  // rest of it.
  expect(frozen.querySelector("img")).toBeNull();
  // Commas inside quotes or after a backslash don't separate selectors either.
  expect(splitSelectors('[title="a,b)"], .c\\,d')).toEqual(['[title="a,b)"]', ".c\\,d"]);
});

// 591 pixels over 50 mm come to about 300 an inch (50 / 25.4 × 300 ≈ 590.6). The smaller picture
// is raised to that, the larger one keeps its 600. Zoom 0.5 must not halve either.
test.each([
  [400, 591],
  [600, 600],
])("a picture of %d pixels printed on 50 mm is embedded with %d", async (pixels, embedded) => {
  const { frozen } = await freeze(
    <>
      <p>Photo</p>
      <img alt="" src={picture(pixels)} style={{ width: "50mm", height: "50mm" }} />
    </>,
    { zoom: 0.5 },
  );
  const file = await (await fetch(frozen.images[0]?.src ?? "")).blob();
  expect((await createImageBitmap(file)).width).toBe(embedded);
});

test.each(["Arimo", "Lato", "Source Sans Pro", "Lora"])(
  "the weights of the style sheets all exist in %s",
  async (fontFamily) => {
    // The weights go through variables because a family can lack the number itself: Lato has no
    // 500, as the refusals below show. One missing face rejects the whole export, so resolving is
    // all there is to check.
    const content = [500, 600, 800].map((weight) => (
      <p key={weight} style={{ fontWeight: `var(--document-weight-${weight})` }}>
        Texte <em>penché</em> <strong>gras</strong>
      </p>
    ));
    await expect(freeze(content, { appearanceStyle: { fontFamily } })).resolves.toBeDefined();
  },
);

// Papyrus is refused although Lato follows it, as the first family alone counts. With white-space:
// pre no line is frozen, which leaves the document without text lines.
test.each([
  [{ height: 2000 }, "L’élément insécable block dépasse une page A4."],
  [{ fontWeight: 500 }, "La face Lato 500 normal n’existe pas dans Fontsource 5.3.0."],
  [{ fontFamily: "Times New Roman" }, "Times New Roman ne peut pas être utilisée pour un PDF"],
  [{ fontFamily: "Papyrus, Lato" }, "La police « Papyrus » n’est pas enregistrée dans le manifeste local."],
  [{ backgroundImage: `url(${picture(1)})` }, "Une image d’arrière-plan CSS ne peut pas être figée"],
  [{ whiteSpace: "pre" }, "Aucun flux texte canonique n’a pu être figé pour le PDF."],
])("what the server couldn’t reproduce is refused: %j", async (style, message) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const block = (
    <p data-document-keep-together="true" style={style}>
      Texte
    </p>
  );
  await expect(freeze(block)).rejects.toThrow(message);
});

test("a control in the pages is refused", async () => {
  await expect(freeze(<button type="button">Texte</button>)).rejects.toThrow(
    "L’élément <button> est interdit dans le PDF.",
  );
});
