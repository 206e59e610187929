import type { Page } from "playwright";
import { matchRoutes } from "react-router";
import { listPrefetchedPaths, within } from "@/core/navigation/routes/route";
import { routes } from "@/routing/routes";
import { moduleRegistry } from "@/workspace/modules/moduleRegistry";
import { apiUrl } from "./testSettings";

const modulePages = await Promise.all(moduleRegistry.map(async ({ pages }) => within([], (await pages()).default)));
const allPages = [...routes, ...modulePages.flat()];

/** What the application requests ahead as it opens a path: the page's data, and on a module's first page the frame's. */
const listPrefetched = (path: string) => [
  ...(matchRoutes(allPages, path) ?? []).flatMap(listPrefetchedPaths),
  ...moduleRegistry.flatMap(({ key, prefetch = [] }) => (path === `/espace/${key}` ? prefetch : [])),
];

/**
 * Names what is prefetched for a page and not requested by the page itself, or requested twice. `navigate`, with which
 * the page must have been opened, prefetches nothing: each request since the last call is the page's own.
 */
export const findPrefetchFaults = async (page: Page, path: string) => {
  const requests = await page.evaluate(() => {
    const timings = performance.getEntriesByType("resource") as PerformanceResourceTiming[];
    performance.clearResourceTimings();
    return timings.map(({ name, startTime, responseEnd }) => ({ url: name, startTime, responseEnd }));
  });
  return listPrefetched(path).flatMap((prefetched) => {
    const [first, ...others] = requests.filter(({ url }) => url === apiUrl + prefetched);
    if (!first) return `${prefetched} is prefetched for nothing`;
    // One that starts later follows an event, and may repeat the first.
    const isRepeated = others.some(({ startTime }) => startTime < first.responseEnd);
    return isRepeated ? `${prefetched} is requested twice` : [];
  });
};
