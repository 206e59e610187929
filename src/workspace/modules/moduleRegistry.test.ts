/*
 * Checks the announced screens of all registered modules against the files under `public`, reading
 * from disk.
 */
import { existsSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { moduleScreenSrc } from "./landing/moduleScreenSrc";
import { moduleRegistry } from "./moduleRegistry";

// One missing picture takes all those of its module off the page.
test("every screen that a module announces has its picture, and its line in the published list", async () => {
  const landings = await Promise.all(moduleRegistry.map(async ({ landing }) => (await landing()).default));
  const paths = landings.flatMap(({ moduleKey, screens }) => screens.map(({ id }) => moduleScreenSrc(moduleKey, id)));
  // Comparing the list of missing paths with an empty one makes a failure name the pictures
  // concerned.
  expect(paths.filter((path) => !existsSync(`public${path}`))).toEqual([]);

  // The manifest must hold the same screens in the same order for each module; the order of the
  // modules doesn't matter.
  const published = JSON.parse(readFileSync("public/catalogue/modules/manifest.json", "utf8"));
  expect(published).toEqual(Object.fromEntries(landings.map(({ moduleKey, screens }) => [moduleKey, screens])));
});
