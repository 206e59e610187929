/*
 * Makes sample papers as bytes, with a browser as the drawing and printing tool. Both exported
 * functions go through `render`, which lends them a fresh page and closes it afterwards. A picture
 * from `photographPaper` can be handed to `printPaper` as a scanned page, provided it is a PNG,
 * the type that the image address there declares.
 */
import type { Browser, Page } from "playwright";

export const letterLines = [
  "Antananarivo, le 12 février",
  "Madame la Directrice,",
  "Je vous prie de trouver ci-joint le relevé des dépenses.",
  "Veuillez agréer mes salutations distinguées.",
];

const render = async (browser: Browser, html: string, capture: (page: Page) => Promise<Buffer>) => {
  const page = await browser.newPage();
  try {
    await page.setContent(`<body style="margin: 40px; font: 28px sans-serif">${html}</body>`);
    // The `await` matters: without it, `finally` would close the page while the capture is still
    // running.
    return await capture(page);
  } finally {
    await page.close();
  }
};

/**
 * Lines go in as markup, unescaped, so a `<` or `&` in one would be parsed.
 */
const paragraphs = (lines: string[]) => lines.map((line) => `<p>${line}</p>`).join("");

type Photo = { type?: "png" | "jpeg"; isUpsideDown?: boolean };

/** A picture of these lines. It is drawn, since a browser on a busy machine can fail to take a screenshot. */
export const photographPaper = (
  browser: Browser,
  lines: string[],
  { type = "png", isUpsideDown = false }: Photo = {},
) =>
  render(browser, "", async (page) => {
    // Playwright sends the function's source to the browser, so `drawPaper` can use only its
    // argument and browser globals, nothing from this module.
    const address = await page.evaluate(drawPaper, { lines, type, isUpsideDown });
    // The slice still begins with the comma, which Node's base64 decoder skips.
    return Buffer.from(address.slice(address.indexOf(",")), "base64");
  });

const drawPaper = ({ lines, type, isUpsideDown }: Required<Photo> & { lines: string[] }) => {
  const canvas = Object.assign(document.createElement("canvas"), { width: 1000, height: 400 });
  const context = canvas.getContext("2d");
  if (!context) throw new Error("This browser can't draw.");
  context.fillStyle = "white";
  context.fillRect(0, 0, canvas.width, canvas.height);
  if (isUpsideDown) {
    // Moving the origin to the far corner before the half turn keeps the text on the canvas: a
    // line meant for (40, 80) starts at (960, 320).
    context.translate(canvas.width, canvas.height);
    context.rotate(Math.PI);
  }
  context.fillStyle = "black";
  context.font = "28px sans-serif";
  // Nothing wraps, and baselines run 80, 140, 200 and so on, so six lines fit: the seventh would
  // stand at 440, below the height of 400.
  for (const [index, line] of lines.entries()) context.fillText(line, 40, 80 + 60 * index);
  return canvas.toDataURL(`image/${type}`);
};

/** A PDF: a page given as lines has a text layer, one given as a picture is a scan. */
export const printPaper = (browser: Browser, pages: (string[] | Buffer)[]) => {
  const contents = pages.map((page) =>
    Array.isArray(page)
      ? paragraphs(page)
      : `<img width="100%" src="data:image/png;base64,${page.toString("base64")}">`,
  );
  const html = contents.map((content) => `<div style="break-before: page; font-size: 16px">${content}</div>`).join("");
  return render(browser, html, (page) => page.pdf());
};
