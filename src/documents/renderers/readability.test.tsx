/*
 * Measures in a real browser whether drawn CV pages stay legible. The first test renders each
 * model in two colours, takes a screenshot with the texts made transparent, and compares the
 * computed colour of each text with the pixels behind it; it also checks that a long surname is
 * not broken. The second compares computed background colours only and needs no screenshot. Both
 * wait for laidOutPages before they measure, since boxes and pixels count only once the pages are
 * in place.
 */
import { laidOutPages } from "@tests/helpers/files/plainDocument";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createTasmioDocumentDefinition } from "../model/createTasmioDocumentDefinition";
import { cvModelIds } from "../model/cvModelCatalog";
import { DocumentPreview } from "../preview/DocumentPreview";
import { sampleCv } from "../samples/cvSamples";

const surname = "RAZAFINDRAKOTOMANANTSOA-";
const zoom = 0.35;

type Channels = [red: number, green: number, blue: number];

/**
 * Undoes the sRGB curve of each channel, then weighs the three by weights that add up to 1, so
 * black gives 0 and white gives 1.
 */
const luminance = (channels: Channels) => {
  const [red, green, blue] = channels.map((channel) => {
    const value = channel / 255;
    return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
  }) as Channels;
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};

/**
 * Sorting makes the order of the arguments irrelevant. Black and white give 1.05 / 0.05 = 21, and
 * two equal colours give 1.
 */
const contrast = (first: Channels, second: Channels) => {
  const [dark = 0, light = 0] = [luminance(first), luminance(second)].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
};

const textNodes = (root: Element) => {
  const nodes: Text[] = [];
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  for (let node = walker.nextNode(); node; node = walker.nextNode())
    if (node instanceof Text && node.data.trim()) nodes.push(node);
  return nodes;
};

/** The box of each line on which the text stands. */
const boxesOf = (node: Text, text = node.data) => {
  // The text must occur in the node, as an index of -1 would make setStart throw. A text that
  // wraps has several rectangles, so their number also tells how many lines it takes.
  const range = document.createRange();
  const start = node.data.indexOf(text);
  range.setStart(node, start);
  range.setEnd(node, start + text.length);
  return [...range.getClientRects()];
};

/** Draws the pages without their text, and gives the colour of a point of the window. */
const readBackground = async (layer: Element) => {
  const base64 = await page.screenshot({ element: layer, save: false });
  const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${base64}`)).blob());
  const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext("2d");
  context?.drawImage(bitmap, 0, 0);
  const pixels = context?.getImageData(0, 0, bitmap.width, bitmap.height).data ?? [];
  const origin = layer.getBoundingClientRect();
  // The bitmap can have more pixels than the layer has CSS pixels. A layer 400 wide in a bitmap
  // 800 wide gives 2, so a point 10 from its left edge is read in column 20.
  const scale = bitmap.width / origin.width;
  return (x: number, y: number) => {
    const row = Math.floor((y - origin.top) * scale);
    // The pixels lie row after row, four bytes each; the slice leaves out the fourth, the opacity.
    const start = 4 * (row * bitmap.width + Math.floor((x - origin.left) * scale));
    return [...pixels.slice(start, start + 3)] as Channels;
  };
};

/**
 * "rgb(18, 184, 232)" becomes [18, 184, 232].
 */
const channelsOf = (color: string) => color.match(/[\d.]+/g)?.map(Number) as Channels;

/** The texts whose contrast with what lies behind them is under 4.5. */
const unreadableTexts = async (layer: Element) => {
  const colourAt = await readBackground(layer);
  return textNodes(layer).flatMap((node) => {
    const colour = channelsOf(getComputedStyle(node.parentElement ?? layer).color);
    // Samples three points across each line at mid-height and keeps the lowest contrast, so one
    // bad spot is enough to list the text.
    const worst = Math.min(
      ...boxesOf(node).flatMap(({ left, width, top, height }) =>
        [0.05, 0.5, 0.95].map((part) => contrast(colour, colourAt(left + width * part, top + height / 2))),
      ),
    );
    return worst < 4.5 ? [`${worst.toFixed(1)} ${node.data}`] : [];
  });
};

test.each(cvModelIds)("%s can be read in a pale and in a bright colour, and keeps a long surname whole", async (id) => {
  const { content, render: settings, ...cv } = sampleCv(id, "long");
  // The fill colour hides the letters but leaves the computed `color`, which unreadableTexts
  // reads, as it was. Level graphics are hidden too, yet keep their room, so the layout does not
  // move.
  const hidden = "* { -webkit-text-fill-color: transparent !important; } .cv-level { visibility: hidden; }";
  for (const couleurCv of ["#ECE9E1", "#12B8E8"]) {
    const definition = createTasmioDocumentDefinition({
      ...cv,
      content: { ...content, nom: `${surname}Andriamihaja` },
      render: { ...settings, couleurCv },
    });
    const { container, unmount } = await render(
      <>
        <style>{hidden}</style>
        <DocumentPreview definition={definition} zoom={zoom} renderPageLimit={2} />
      </>,
    );
    await laidOutPages(container);
    const layer = container.querySelector(".document-preview-pages") ?? container;
    expect(await unreadableTexts(layer)).toEqual([]);
    const names = textNodes(layer).filter(({ data }) => data.includes(surname));
    // The set must hold exactly 1: a surname on two lines would add a 2, and a surname that was
    // not found would leave the set empty.
    expect(new Set(names.map((node) => boxesOf(node, surname).length))).toEqual(new Set([1]));
    await unmount();
  }
});

test.each([
  ["moderne", "#0C4A6E"],
  ["corail", "#1E293B"],
] as const)("in %s a level drawn in the column’s own shade, %s, stands out from it", async (id, color) => {
  const { render: settings, ...cv } = sampleCv(id, "long");
  // Only the bar variants draw the `.progress-fill` that is measured below.
  const languages = { format: "graphic", graphicVariant: "bar", color } as const;
  const definition = createTasmioDocumentDefinition({ ...cv, render: { ...settings, languages } });
  const { container } = await render(<DocumentPreview definition={definition} zoom={zoom} renderPageLimit={1} />);
  await laidOutPages(container);
  const colorOf = (part: string) =>
    channelsOf(getComputedStyle(container.querySelector(part) ?? container).backgroundColor);
  // Two identical colours would give 1, so this passes only if the style sheet replaces the chosen
  // shade inside the column.
  expect(contrast(colorOf(".progress-fill"), colorOf(`.cv-${id}-fond-gauche`))).toBeGreaterThan(3);
});
