/*
 * Tests the catalogue through its client API against a platform started for the test, with the
 * demo data as fixtures. The cases cover paging, search, suggested works and people's credits, and
 * a last one draws a poster directly. Most compare what the API answers with the set of works the
 * library holds, or with titles and names from the demo data, so a change to that data can break
 * them.
 */
import { demo } from "@platform/core/demo";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { catalogueApi } from "@/modules/mediatheques/mediathequesApi";
import { type CatalogueSearchQuery, referenceKey } from "@/modules/mediatheques/records/catalogue";
import { heldWorkIds } from "../ordinateurs/computers";
import { drawPicture } from "./drawPicture";

const start = async () => {
  const platform = await startTestPlatform();
  const device = platform.become("tiana", demo.cafe);
  const search = (query: Partial<CatalogueSearchQuery>) =>
    catalogueApi.search({ q: "", page: 1, groupe: null, localOnly: false, ...query });
  return { ...platform, device, search, held: heldWorkIds(platform.own(demo.cafe)) };
};

test("the pages of a country’s works hold each work once, as many as its entry says", async () => {
  const { held } = await start();
  const country = (await catalogueApi.classifications("pays")).find(({ label }) => label === "Madagascar");
  const found: string[] = [];
  // pages starts at 1 so that the first request is made; its answer then sets the real bound.
  for (let page = 1, pages = 1; page <= pages; page++) {
    const { items, totalPages } = await catalogueApi.classificationWorks("pays", "MG", page);
    found.push(...items.map(referenceKey));
    expect(items.every(({ entityId }) => held.has(entityId))).toBe(true);
    pages = totalPages;
  }
  // Keeps the two checks below from passing on an empty or very short list.
  expect(found.length).toBeGreaterThan(24);
  expect(new Set(found).size).toBe(country?.count);
  // As many entries as distinct ones means that no work came back on two pages.
  expect(found).toHaveLength(new Set(found).size);
});

test("a search tells what the library holds, and shows nothing else on demand", async () => {
  const { search, held } = await start();
  const all = await search({ q: "drame" });
  const local = await search({ q: "drame", localOnly: true });
  // Strictly greater, so the demo data must have a matching work that the library doesn't hold.
  expect(all.total).toBeGreaterThan(local.total);
  expect(local.items).toEqual(all.items.filter(({ availableInSpace }) => availableInSpace));
  expect(local.items.every(({ entityId }) => held.has(entityId))).toBe(true);
});

test("a search finds titles, genres and people, however they are written", async () => {
  const { search } = await start();
  // Outer spaces, case, accents and the form of the apostrophe don't count, and a person's name
  // can be combined with a genre. The last three queries hold characters with a meaning in SQL or
  // in patterns: they must find nothing and raise no error.
  const expected = {
    "  PHARE d'ambolimena ": ["Le Phare d’Ambolimena"],
    tetsu: ["Ferraille et Glycines"],
    "clemence ortolague histoire": ["Mille Kilomètres de riz"],
    "%": [],
    "' OR 1=1 --": [],
    "[(\\": [],
  };
  for (const [q, titles] of Object.entries(expected))
    expect((await search({ q })).items.map(({ titrePrincipal }) => titrePrincipal)).toEqual(titles);
});

test("a suggested work that two people ask for is added once, and everybody is told", async () => {
  // Replaces just the timeout functions, so that the delayed addition can be hurried. With
  // shouldAdvanceTime the fake clock also moves along with real time, so other code that waits on
  // a timeout doesn't hang.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"], shouldAdvanceTime: true });
  const { device, search } = await start();
  // Listens before asking for the work, or the event could pass unseen.
  const changed = nextEvent(await device.connect(), "mediathequeCatalogueChanged");
  const [candidate] = (await search({ q: "opération litchi" })).externalItems ?? [];
  if (!candidate) throw new Error("No suggestion");
  expect(await Promise.all([catalogueApi.enrich(candidate), catalogueApi.enrich(candidate)])).toEqual([
    { queued: true },
    { queued: true },
  ]);
  await vi.advanceTimersByTimeAsync(2500);

  const reference = await changed;
  expect(await search({ q: "opération litchi" })).toMatchObject({
    items: [{ ...(reference as object), titrePrincipal: "Opération Litchi", imageSource: "private" }],
    total: 1,
    externalItems: [],
  });
  // Once the work is in the catalogue, asking again gives its reference and queues nothing.
  expect(await catalogueApi.enrich(candidate)).toEqual({ reference });
  vi.useRealTimers();
});

test("people are listed once over all pages, with each of their roles in a work", async () => {
  await start();
  const found: string[] = [];
  let cursor: string | null = null;
  do {
    const page = await catalogueApi.people("", 7, cursor);
    found.push(...page.items.map(({ nom }) => nom));
    cursor = page.nextCursor;
  } while (cursor);
  // The Set drops repeats and the sort uses French order, so a repeated name or a misplaced one
  // makes the lists differ.
  expect(found).toEqual([...new Set(found)].sort((one, other) => one.localeCompare(other, "fr")));

  const [aina] = (await catalogueApi.people("vélombary", 8)).items;
  const { credits } = await catalogueApi.person(aina?.acteurId ?? 0);
  // One person with two roles in a work has two credits there, and their order is part of the
  // expectation.
  const dance = credits.filter(({ titrePrincipal }) => titrePrincipal === "Le Bal des marées");
  expect(dance.map(({ role }) => role)).toEqual(["Réalisation", "Le chef d’orchestre"]);
});

test("a title is text in its poster, not markup", () => {
  const poster = { pictureId: 1, kind: "poster", title: "Lui & <b>elle</b>", caption: "2025", genres: [] } as const;
  // The new empty array stands in for the readonly one that "as const" gives, since drawing
  // expects a mutable list of genres.
  expect(drawPicture({ ...poster, genres: [] })).toContain("&lt;b&gt;elle&lt;/b&gt;");
});
