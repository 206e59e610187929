import type { Browser, Page } from "playwright";

export const letterLines = [
  "Antananarivo, le 12 février",
  "Madame la Directrice,",
  "Je vous prie de trouver ci-joint le relevé des dépenses.",
  "Veuillez agréer mes salutations distinguées.",
];

const render = async (browser: Browser, html: string, capture: (page: Page) => Promise<Buffer>) => {
  const page = await browser.newPage({ viewport: { width: 1000, height: 400 } });
  try {
    await page.setContent(`<body style="margin: 40px; font: 28px sans-serif">${html}</body>`);
    return await capture(page);
  } finally {
    await page.close();
  }
};

const paragraphs = (lines: string[]) => lines.map((line) => `<p>${line}</p>`).join("");

/** A picture of these lines. */
export const photographPaper = (browser: Browser, lines: string[], type: "png" | "jpeg" = "png") =>
  render(browser, paragraphs(lines), (page) => page.screenshot({ type }));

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
