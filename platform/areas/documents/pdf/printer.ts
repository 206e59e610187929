import { existsSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { Refusal } from "@platform/core/refusal";
import { type Turn, takeTurn } from "@platform/core/takeTurn";
import type { Browser, BrowserContext, Page } from "playwright";
import { findChromium } from "../../../../scripts/findChromium.mjs";

const printLimitMs = 60_000;

/** Started with the first job and kept open; each job gets a context and a page of its own. */
let browser: Promise<Browser> | null = null;
let platformCount = 0;

/** Uses the browser in its turn. What comes from a client runs no script there, and reaches no address. */
export const inBrowser = <Result>(turn: Turn, use: (context: BrowserContext) => Promise<Result>) =>
  takeTurn("browser", turn, async () => {
    const context = await (await openBrowser()).newContext({ javaScriptEnabled: false, offline: true });
    try {
      return await use(context);
    } finally {
      await context.close();
    }
  });

/** Prints a frozen snapshot of A4 pages, which is given up when it takes too much. */
export const printHtml = (html: string, turn: Turn): Promise<Buffer> =>
  inBrowser(turn, async (context) => {
    let isTooHeavy = false;
    const giveUp = () => {
      isTooHeavy = true;
      void context.close();
    };
    const limit = setTimeout(giveUp, printLimitMs);
    try {
      await context.route("**", (route) => route.abort("aborted"));
      const page = await context.newPage();
      page.on("crash", giveUp);
      await page.setContent(html, { timeout: 0 });
      const pageCount = await isolatePages(page);
      if (pageCount === 0) throw unprintable("Ce document ne contient aucune page A4.");
      if (!(await hasAllResources(page))) throw unprintable("Une image ou une police de ce document est illisible.");
      const pdf = await page.pdf({ preferCSSPageSize: true, printBackground: true });
      if (countPdfPages(pdf) !== pageCount) throw unprintable("Le PDF n’aurait pas les mêmes pages que l’aperçu.");
      return pdf;
    } catch (error) {
      throw isTooHeavy ? unprintable("Ce document est trop lourd pour un PDF.") : error;
    } finally {
      clearTimeout(limit);
    }
  });

/** The platforms of one process, as tests start them, share the browser. It closes when the last one releases it. */
export const retainPrinter = () => {
  platformCount += 1;
  return async () => {
    platformCount -= 1;
    if (platformCount > 0) return;
    const closing = browser;
    browser = null;
    await (await closing?.catch(() => null))?.close();
  };
};

const unprintable = (message: string) => new Refusal(422, "invalidPayload", message);

export const openBrowser = () => {
  if (browser) return browser;
  const launch = launchBrowser();
  const forget = () => {
    if (browser === launch) browser = null;
  };
  launch.then((running) => running.on("disconnected", forget), forget);
  browser = launch;
  return launch;
};

const launchBrowser = async () => {
  const executablePath = findChromium();
  if (!executablePath || !existsSync(executablePath)) {
    throw new Refusal(
      500,
      "internalError",
      "Pour créer un PDF, installez Chromium sur la machine de la plateforme (« apt install chromium »), ou donnez son chemin dans CHROMIUM_PATH.",
    );
  }
  const { chromium } = await import("playwright");
  const limited = fileURLToPath(new URL("./limitedChromium.sh", import.meta.url));
  return chromium.launch({
    executablePath: process.platform === "linux" ? limited : executablePath,
    env: { ...process.env, CHROMIUM_PATH: executablePath },
    // Hinting would change the width of the text; no name resolves, not even for a prefetch.
    args: ["--font-render-hinting=none", "--host-resolver-rules=MAP * ~NOTFOUND"],
    // Playwright's own handlers would keep the platform from stopping; the browser ends with the process.
    handleSIGHUP: false,
    handleSIGINT: false,
    handleSIGTERM: false,
  });
};

/** Takes away what surrounds the pages on screen (wrappers, their padding, the gaps), and counts the pages. */
const isolatePages = (page: Page) =>
  page.evaluate(() => {
    const layer = document.querySelector<HTMLElement>(".document-pdf-root .document-preview-pages");
    if (!layer) return 0;
    for (let inner = layer; inner.parentElement && inner !== document.body; inner = inner.parentElement) {
      for (const sibling of [...inner.parentElement.children]) if (sibling !== inner) sibling.remove();
      inner.style.setProperty("display", inner === layer ? "block" : "contents", "important");
    }
    return layer.querySelectorAll(":scope > .document-pdf-page").length;
  });

const hasAllResources = (page: Page) =>
  page.evaluate(async () => {
    // Measuring starts the loading of the fonts.
    document.body.getBoundingClientRect();
    await document.fonts.ready;
    const fontsLoaded = [...document.fonts].every(({ status }) => status !== "error");
    return fontsLoaded && [...document.images].every(({ naturalWidth }) => naturalWidth > 0);
  });

const countPdfPages = (pdf: Buffer) => pdf.toString("latin1").match(/<<\/Type \/Page\s/g)?.length ?? 0;
