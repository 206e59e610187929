import type { Page } from "playwright";
import { applicationUrl } from "../helpers/testSettings";
import { median, type Scenario, timeAction } from "./scenario";

const address = (experiences: number) => `/kit/documents?model=classique&experiences=${experiences}`;

/** Shows a CV with that many experiences, without loading the page again; gives its number of pages. */
const layOut = (page: Page, experiences: number) =>
  page.evaluate(
    (path) =>
      new Promise<number>((resolve) => {
        new MutationObserver((_, observer) => {
          if (!document.querySelector("[data-document-layout-ready=true]")) return;
          observer.disconnect();
          resolve(document.querySelectorAll("[data-document-visible-page]").length);
        }).observe(document.body, { subtree: true, attributeFilter: ["data-document-layout-ready"] });
        history.replaceState(history.state, "", path);
        dispatchEvent(new PopStateEvent("popstate", { state: history.state }));
      }),
    address(experiences),
  );

export default {
  name: "laying out a CV",
  unit: "pages",
  sizes: [1, 10],
  limit: 12,
  measure: async ({ openBrowser }, size) => {
    const page = await openBrowser();
    await page.goto(applicationUrl + address(0));
    await page.locator("[data-document-layout-ready=true]").waitFor();

    // The longest CV of that many pages, which also warms the page up.
    const step = Math.ceil(size / 2);
    let experiences = 0;
    while ((await layOut(page, experiences + step)) <= size) experiences += step;
    if ((await layOut(page, experiences)) !== size) throw new Error(`No CV of ${size} pages.`);

    const times: number[] = [];
    for (let run = 0; run < 3; run += 1) {
      await layOut(page, 0);
      times.push(await timeAction(page, () => layOut(page, experiences)));
    }
    return median(times);
  },
} satisfies Scenario;
