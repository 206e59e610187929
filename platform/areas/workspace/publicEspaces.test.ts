/*
 * Checks, through the application's API clients and a test platform, how a person finds a media
 * library, joins it or is kept out of it, and which libraries a search by distance returns. Each
 * test starts its own platform and then chooses the demo person who acts. The order of steps
 * matters in the first one: the assistant is refused before joining and opens afterwards.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { communicationsApi } from "@/messaging/api/communicationsApi";
import { publicEspacesApi } from "@/messaging/api/publicEspacesApi";
import { mediathequeDirectoryApi } from "@/modules/mediatheques/compte/mediathequeDirectoryApi";

const catalogueUrl = "https://cafe-reseau.brevantil.test/espace/mediatheques/catalogue-prive";

test("a member of another workspace finds a library, joins it and starts its assistant", async () => {
  const { become } = await startTestPlatform();
  become("noro", demo.epicerie);
  await expect(communicationsApi.startAssistant(demo.cafe, null)).rejects.toThrow("réservée à ses lecteurs");

  const names = async (q: string) => (await mediathequeDirectoryApi.search(q)).map(({ nom }) => nom);
  // The query has no accents and stops in the middle of a word, yet must find the name.
  expect(await names("cafe res")).toEqual(["Café Réseau"]);
  expect(await names("épicerie")).toEqual([]);

  expect(await mediathequeDirectoryApi.associate(demo.cafe)).toEqual({ catalogueUrl });
  expect(await mediathequeDirectoryApi.libraries()).toMatchObject([{ espaceId: demo.cafe, nom: "Café Réseau" }]);
  expect(await publicEspacesApi.profile(demo.cafe)).toMatchObject({ readerAccess: "active", catalogueUrl });
  const { conversationId } = await communicationsApi.startAssistant(demo.cafe, null);
  expect(await communicationsApi.summary("personal", conversationId)).toMatchObject({
    title: "Assistant de Café Réseau",
  });
});

test("a reader whose access was withdrawn neither joins again nor reaches the catalogue and the assistant", async () => {
  (await startTestPlatform()).become("mamy");
  await expect(mediathequeDirectoryApi.associate(demo.cafe)).rejects.toThrow("Votre accès a été retiré.");
  await expect(communicationsApi.startAssistant(demo.cafe, null)).rejects.toThrow("Votre accès a été retiré.");
  expect(await mediathequeDirectoryApi.libraries()).toEqual([]);
  // A withdrawn reader still finds the library by searching, but without the address of its
  // catalogue.
  expect(await mediathequeDirectoryApi.search("café")).toMatchObject([{ readerAccess: "revoked", catalogueUrl: null }]);
});

// Each row gives a label, a position and the distances expected in kilometres, nearest first.
test.each([
  ["next to the café", { latitude: -18.9105, longitude: 47.5329 }, [1.05]],
  ["in Antsirabe, 110 km away", { latitude: -19.8659, longitude: 47.0333 }, []],
])("%s, the libraries within 25 km are found", async (_place, position, distances) => {
  (await startTestPlatform()).become("solo");
  const found = await mediathequeDirectoryApi.nearby(position, 25);
  // With two digits, `closeTo` accepts a difference below 0.005: 1.046 would pass for 1.05, but
  // 1.06 would not. An empty list of distances requires an empty result.
  expect(found.map(({ distanceKm }) => distanceKm)).toEqual(distances.map((distance) => expect.closeTo(distance, 2)));
});
