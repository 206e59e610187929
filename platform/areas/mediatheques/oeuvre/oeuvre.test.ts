/*
 * Tests the pages of works through the client APIs, against a platform that each test starts for
 * itself. Every test begins as "hanta" in the café, with a newly added film, "Marée", that no demo
 * opinion names. Later calls act as another person once become is called. Some tests also read or
 * fill the store directly, to check what was kept or to prepare many records at once.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { espacesApi } from "@/core/api/espacesApi";
import { messagesApi } from "@/messaging/api/messagesApi";
import { mediathequeMessageLink } from "@/messaging/chat/mediathequeMessageLink";
import { catalogueApi } from "@/modules/mediatheques/mediathequesApi";
import { mediathequeMessagesIntegrationApi } from "@/modules/mediatheques/oeuvre/partage/mediathequeMessagesIntegrationApi";
import type { MediathequeEntityType } from "@/modules/mediatheques/records/catalogue";
import { addWork } from "../catalogue/addWork";
import { toReference, works } from "../catalogue/works";
import { requests } from "../demandes/requests";
import { heldWorkIds } from "../ordinateurs/computers";
import { reviewWork } from "./feedback";

const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta", demo.cafe);
  const work = addWork(platform.store, {
    entityType: "movie",
    groupe: "film",
    titrePrincipal: "Marée",
    genres: ["Drame"],
    hasTrailer: true,
  });
  // Titles are looked up together with a type, a series unless told otherwise, and a missing one
  // fails the test with its title as the message.
  const find = (titrePrincipal: string, entityType: MediathequeEntityType = "serie") =>
    toReference(platform.store(works).find({ titrePrincipal, entityType }) ?? expect.fail(titrePrincipal));
  return { ...platform, find, maree: toReference(work) };
};

test("a series lists its seasons in order, and a trailer plays on another origin", async () => {
  const { find, url, maree } = await start();
  const { children, available } = await catalogueApi.details(find("Port-Galet"));
  expect(children.map(({ numeroSaison }) => numeroSaison)).toEqual([1, 2, 3]);
  expect(available).toBe(true);

  const embedUrl = String((await catalogueApi.details(maree)).videos[0]?.embedUrl);
  expect(new URL(embedUrl).origin).not.toBe(url);
  // Fetching the address shows that the site is really listening, beyond the address being well
  // formed.
  expect(await (await fetch(embedUrl)).text()).toContain("Vidéo simulée");
});

test("similar works are held by the workspace, and none is the work itself", async () => {
  const { own, maree } = await start();
  const similar = await catalogueApi.similar(maree);
  const held = heldWorkIds(own(demo.cafe));
  // Without this line, an empty answer would pass the next check.
  expect(similar.length).toBeGreaterThan(3);
  // Gathers the works that break the rule, so that a failure shows which ones they are.
  expect(similar.filter(({ entityId }) => !held.has(entityId) || entityId === maree.entityId)).toEqual([]);
});

test("a request that is sent again asks once", async () => {
  const { own, maree } = await start();
  const before = own(demo.cafe)(requests).all().length;
  // One key for both calls is what makes the second a repeat. A new key would stand for a new
  // request.
  const key = crypto.randomUUID();
  const first = await catalogueApi.request(maree, key);
  expect(await catalogueApi.request(maree, key)).toEqual(first);
  expect(own(demo.cafe)(requests).all()).toHaveLength(before + 1);
});

test("ratings are averaged over all workspaces, and one that is taken back no longer counts", async () => {
  const { become, maree } = await start();
  await catalogueApi.rate(maree, 5);
  // Replaces the 5, so the average with the other person's 1 is (4 + 1) / 2 = 2.5 over two
  // ratings, not three.
  await catalogueApi.rate(maree, 4);
  become("tiana", demo.cafe);
  await catalogueApi.rate(maree, 1);
  expect((await catalogueApi.feedback(maree, null)).rating).toEqual({ average: 2.5, count: 2, own: 1 });
  await catalogueApi.removeRating(maree);
  expect((await catalogueApi.feedback(maree, null)).rating).toEqual({ average: 4, count: 1, own: null });
});

test("others read a review once it is approved, page by page", async () => {
  const { become, store, maree } = await start();
  // Eleven reviews go straight into the store, from as many users, which with the one approved
  // below makes twelve: enough for a full page of ten and a second page of two.
  for (let utilisateurId = 101; utilisateurId <= 111; utilisateurId++)
    reviewWork(store, { workId: maree.entityId, utilisateurId }, `L’avis numéro ${utilisateurId}`);
  // The link in the text is what gets it rejected. The author still sees the review and its
  // status.
  expect(await catalogueApi.review(maree, "Mon site : https://publicite.test")).toEqual({ status: "rejected" });
  expect((await catalogueApi.feedback(maree, null)).reviews.own?.status).toBe("rejected");
  // Takes the place of the rejected review and gets the highest id, so it comes first for others.
  expect(await catalogueApi.review(maree, "Une belle histoire de marins.")).toEqual({ status: "approved" });

  become("tiana", demo.cafe);
  const { items, nextCursor } = (await catalogueApi.feedback(maree, null)).reviews;
  expect(items).toHaveLength(10);
  expect(items[0]).toMatchObject({ body: "Une belle histoire de marins.", own: false });
  const older = (await catalogueApi.feedback(maree, nextCursor)).reviews;
  // The first page held the newest review and numbers 111 down to 103, which leaves these two.
  expect(older.items.map(({ body }) => body)).toEqual(["L’avis numéro 102", "L’avis numéro 101"]);
  expect(older.nextCursor).toBeNull();
  // The slice leaves nine characters with the leading space, or eight without it, so the text is
  // below the minimum of ten whether or not spaces are trimmed.
  await expect(catalogueApi.review(maree, " Trop court ".slice(0, 9))).rejects.toThrow("entre 10 et 1");
});

test("a shared episode arrives in the conversation with a link to its series, unless sharing is off", async () => {
  const { find, become } = await start();
  const { shareCatalogueInMessages, ...own } = mediathequeMessagesIntegrationApi;
  const { entityType, entityId } = find("Marée basse", "episode");
  const conversationId = Number((await messagesApi.listConversations())[0]?.conversationId);
  // A function, so that the same share can be tried again after each switch and as another person.
  const share = () => shareCatalogueInMessages(entityType, entityId, { conversationId });
  const message = await share();
  expect(message.content).toMatch(/^Port-Galet · Marée basse/);
  expect(mediathequeMessageLink(message).path).toBe(
    `/mediatheques/catalogues/detail/series/${find("Port-Galet").entityId}`,
  );

  // Either the person or the workspace switches it off.
  const switchEspace = (active: boolean) =>
    espacesApi.setModuleIntegrationActivation(demo.cafe, "mediathequesToMessages", { active });
  // Each switch is turned back on before the next is tried, so every refusal comes from one switch
  // alone.
  for (const switchTo of [own.setMessagesIntegrationActive, switchEspace]) {
    await switchTo(false);
    expect(await own.getMessagesIntegrationStatus()).toMatchObject({ active: false });
    await expect(share()).rejects.toThrow("désactivé");
    await switchTo(true);
  }
  become("solo", demo.cafe);
  // The conversation is still the one listed for "hanta". Any refusal passes here, as no message
  // is checked.
  await expect(share()).rejects.toThrow();
});
