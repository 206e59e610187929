import type { Page } from "playwright";
import type { Application } from "../helpers/application";

/** The default export of a `*.bench.ts` file in this folder. */
export type Scenario = {
  name: string;
  /** What the sizes count: "rows", "pages"… */
  unit: string;
  sizes: [small: number, large: number];
  /** How many times slower than the small size the large one may be. */
  limit: number;
  /** Plays the scenario once at a size, and gives the time in ms of what it measures. */
  measure: (application: Application, size: number) => Promise<number>;
};

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

/**
 * The CPU time in ms that the page's main thread spends on an action, up to the frame that shows it. Unlike the clock,
 * it isn't rounded up to a frame and changes little on a busy machine.
 */
export const timeAction = async (page: Page, action: () => Promise<unknown>) => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Performance.enable", { timeDomain: "threadTicks" });
  const readCpuTime = async () => {
    const { metrics } = await devTools.send("Performance.getMetrics");
    return (metrics.find(({ name }) => name === "TaskDuration")?.value ?? Number.NaN) * 1000;
  };
  await page.evaluate("new Promise((done) => requestIdleCallback(done, { timeout: 2000 }))");
  const start = await readCpuTime();
  await action();
  await page.evaluate("new Promise((done) => requestAnimationFrame(() => setTimeout(done)))");
  const time = (await readCpuTime()) - start;
  await devTools.detach();
  return time;
};

/** Types a text into the focused field; the time of the median key. */
export const timeTyping = async (page: Page, text: string) => {
  const times: number[] = [];
  for (const key of text) times.push(await timeAction(page, () => page.keyboard.press(key)));
  return median(times);
};
