/*
 * Renders `DocumentPreview` in a browser with small documents and reads the resulting pages back
 * from the DOM. Real layout matters here, because the cuts depend on measured heights. Most page
 * cuts are steered by a `filler` that uses up a known number of lines before the text under test.
 * Where a layout is expected to succeed, `laidOutPages` is awaited before the pages are read; the
 * failure case polls the error attribute on the root instead.
 */
import { atom, laidOutPages, plainDefinition } from "@tests/helpers/files/plainDocument";
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { DocumentPreview } from "./DocumentPreview";

/**
 * One line is 20 px high. The tables below work out for a page of 48 such lines: `filler(48)`
 * still fits, but 47 lines and a two-line text do not. The count is part of the key, so two
 * fillers in one document need different counts.
 */
const filler = (lines: number) => atom(`filler-${lines}`, <div style={{ height: lines * 20 }} />);
/**
 * Every word is different ("mot0 mot1 mot2" for 3), so a lost, repeated or swapped word changes
 * the joined text.
 */
const words = (count: number) => Array.from({ length: count }, (_, index) => `mot${index}`).join(" ");
/**
 * Gives null when the root lacks the attribute.
 */
const flag = (root: Element, name: string) => root.firstElementChild?.getAttribute(`data-document-${name}`);

test("a text of three pages is cut between words, and every piece keeps the elements around it", async () => {
  const text = words(1400);
  const paragraph = (
    <p className="lead">
      <strong>{text}</strong>
    </p>
  );
  const onPagesCount = vi.fn();
  const definition = plainDefinition([atom("text", paragraph)]);
  const { container, rerender } = await render(<DocumentPreview definition={definition} zoom={0.5} />);
  // The selector finds a piece only if the page has its own copy of both the paragraph and the
  // `strong` around it.
  const pieces = (await laidOutPages(container)).map((page) => page.querySelector("p.lead > strong")?.textContent);
  expect(pieces).toHaveLength(3);
  // A new piece starts after the blanks at the cut, so trimmed pieces joined by one space must
  // give the text back.
  expect(pieces.map((piece) => piece?.trim()).join(" ")).toBe(text);

  // The limit reduces what is drawn, not what is counted: one page is in the DOM, yet the callback
  // still gets 3.
  await rerender(<DocumentPreview definition={definition} renderPageLimit={1} onPagesCount={onPagesCount} />);
  expect(await laidOutPages(container)).toHaveLength(1);
  expect(onPagesCount).toHaveBeenLastCalledWith(3);
});

// The last column is the `text-align-last` of each piece. The first piece of a justified paragraph
// goes on overleaf, so its last line is stretched; the second piece really ends the paragraph. A
// paragraph with a `br` is left alone, since the lines before its breaks would be stretched too.
test.each([
  ["justify", words(900), ["justify", "auto"]],
  ["justify", ["Titre", <br key="break" />, words(900)], ["auto", "auto"]],
  ["left", words(900), ["auto", "auto"]],
] as const)("a page cut leaves no ragged line in a justified paragraph (%#)", async (align, text, lastLines) => {
  const definition = { ...plainDefinition([atom("text", <p>{text}</p>)]), pageStyle: { textAlign: align } };
  const { container } = await render(<DocumentPreview definition={definition} />);
  const pieces = (await laidOutPages(container)).flatMap((page) => [...page.querySelectorAll("p")]);
  expect(pieces.map((piece) => getComputedStyle(piece).textAlignLast)).toEqual(lastLines);
});

test("a list goes on with its numbers on the next page, and a cut item has one marker", async () => {
  const list = (
    <ol style={{ listStyle: "decimal" }}>
      <li>Un</li>
      <li>{words(60)}</li>
      <li>Trois</li>
    </ol>
  );
  // The filler and "Un" take 47 lines, which leaves one line for the long second item. Page two
  // opens with the rest of that item, so its list starts at 1 + 1 = 2 and only its first entry is
  // marked as continued.
  const { container } = await render(
    <DocumentPreview definition={plainDefinition([filler(46), atom("list", list)])} />,
  );
  const rest = (await laidOutPages(container))[1]?.querySelector("ol");
  expect(rest?.start).toBe(2);
  expect([...(rest?.children ?? [])].map((item) => item.className)).toEqual(["document-continued-item", ""]);
});

// The number is the filler's height. After 46 lines two more fit, but "fin" would then stand
// alone, so "Deux" goes with it. After 45 lines "Trois" would still fit and moves for the same
// reason. After 47 lines only "Un" fits, and a two-line text cannot be cut, so it moves whole; the
// filler has no text, hence the empty string.
test.each([
  [
    46,
    <p key="lines">
      Un
      <br />
      Deux
      <br />
      fin
    </p>,
    ["Un", "Deuxfin"],
  ],
  [
    46,
    <ul key="list">
      <li>Un</li>
      <li>Deux</li>
      <li>fin</li>
    </ul>,
    ["Un", "Deuxfin"],
  ],
  [
    45,
    <div key="paragraphs">
      <p>Un</p>
      <p>
        Deux
        <br />
        Trois
        <br />
        fin
      </p>
      <p>Suite</p>
    </div>,
    ["UnDeux", "TroisfinSuite"],
  ],
  [
    47,
    <p key="short">
      Un
      <br />
      fin
    </p>,
    ["", "Unfin"],
  ],
])("a last line goes over to the next page with the line before it (%#)", async (lines, text, pages) => {
  const definition = plainDefinition([filler(lines), atom("text", text)]);
  const { container } = await render(<DocumentPreview definition={definition} />);
  expect((await laidOutPages(container)).map(({ textContent }) => textContent)).toEqual(pages);
});

test("a block that only moves to the next page keeps its inline styles", async () => {
  const language = (
    <div>
      Anglais
      <div className="bar" style={{ width: 120, height: 6 }} />
    </div>
  );
  // The filler takes all of page one, so the block moves without being cut. It must then be drawn
  // from its own element, since the markup of cut pieces passes through `cleanFragmentMarkup`,
  // which filters attributes.
  const definition = plainDefinition([filler(48), atom("language", language)]);
  const { container } = await render(<DocumentPreview definition={definition} />);
  expect((await laidOutPages(container))[1]?.querySelector(".bar")?.clientWidth).toBe(120);
});

// The first block is 60 lines high and has no text to cut; the second is a picture without data.
// Its message is just the beginning, as the decoding error follows the colon.
test.each([
  [filler(60), "L’élément insécable filler-60 dépasse une page A4."],
  [
    atom("picture", <img alt="Signature" src="data:image/png," />),
    "L’image du document « Signature » n’a pas pu être décodée : ",
  ],
])("a failed layout sets the error attribute and leaves the previous pages (%#)", async (faulty, message) => {
  vi.spyOn(console, "error").mockImplementationOnce(() => {});
  const { container, rerender } = await render(<DocumentPreview definition={plainDefinition([atom("a", "Avant")])} />);
  const [page] = await laidOutPages(container);

  await rerender(<DocumentPreview definition={plainDefinition([faulty])} />);
  await expect.poll(() => flag(container, "layout-error")).toContain(message);
  // The new definition has no layout of its own, but the pages of the previous one are still held.
  expect([flag(container, "layout-ready"), flag(container, "has-rendered-layout")]).toEqual(["false", "true"]);
  expect(page?.textContent).toBe("Avant");
  expect(getComputedStyle(container.children[0] ?? container, "::before").content).toContain(message);

  await rerender(<DocumentPreview definition={plainDefinition([atom("a", "Après")])} />);
  expect((await laidOutPages(container))[0]?.textContent).toBe("Après");
  expect(flag(container, "layout-error")).toBeNull();
});

test("a picture that was lost on the way is asked for again", async () => {
  const picture = new Blob(['<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>'], {
    type: "image/svg+xml",
  });
  // Only the first call fails; later ones reach the browser's own `decode`. The page can be laid
  // out only if decoding is tried again.
  vi.spyOn(HTMLImageElement.prototype, "decode").mockRejectedValueOnce(new DOMException("Perdue"));
  const image = <img alt="Signature" src={URL.createObjectURL(picture)} />;
  const { container } = await render(<DocumentPreview definition={plainDefinition([atom("picture", image)])} />);
  expect(await laidOutPages(container)).toHaveLength(1);
});

test("a hidden preview is measured only once it is displayed", async () => {
  const definition = plainDefinition([filler(30), filler(31)]);
  const preview = <DocumentPreview definition={definition} />;
  const { container, rerender } = await render(<div hidden>{preview}</div>);
  // A visible preview laid out meanwhile shows that the hidden one has had its chance.
  await laidOutPages((await render(preview)).container);
  // The tree keeps its shape, so the same preview instance is revealed and has to start measuring
  // by itself. While hidden, all boxes are 0 px high and everything would seem to fit on one page;
  // 30 + 31 lines need two.
  await rerender(<div>{preview}</div>);
  expect(await laidOutPages(container)).toHaveLength(2);
});

test("a block with a section opens by click or keyboard, with the index of the entry under the pointer", async () => {
  const entries = (
    <div>
      Langues <span data-document-sub-index="4">Anglais</span>
    </div>
  );
  const definition = plainDefinition([
    atom("plain", "Libre"),
    atom("entries", entries, { section: "langues", subIndex: 1 }),
  ]);
  const onElementClick = vi.fn();
  const screen = await render(<DocumentPreview definition={definition} onElementClick={onElementClick} />);
  await laidOutPages(screen.container);

  // "Libre" names no section, so there is a single button. The click lands on the span and gives
  // 4; it also focuses the item, so Enter is then sent from the item itself and gives its own
  // index, 1.
  await screen.getByRole("button").getByText("Anglais").click();
  await userEvent.keyboard("{Enter}");
  expect(onElementClick.mock.calls).toEqual([
    ["langues", 4],
    ["langues", 1],
  ]);
});
