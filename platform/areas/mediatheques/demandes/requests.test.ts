/*
 * Follows requests from a reader's selection to their delivery, and what the assistant and the
 * acquisition suggestions make of them. Each test starts its own platform with the demo data, so
 * the expected titles and orders come from there. The API clients act as whoever was last given to
 * become, which makes the order of those calls part of each test.
 */
import { randomUUID } from "node:crypto";
import { demo } from "@platform/core/demo";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { communicationsApi } from "@/messaging/api/communicationsApi";
import { parseMessageNotifyEvent } from "@/messaging/records/messages";
import { mediathequeReaderClient } from "@/modules/mediatheques/mediathequeReaderClient";
import { catalogueApi, libraryApi } from "@/modules/mediatheques/mediathequesApi";
import type { MediathequeRequestStatus } from "@/modules/mediatheques/records/requests";
import { readers } from "../lecteurs/readers";

/** Solo turns their selection into a request, which the staff then handles. */
const submitSelection = async () => {
  const platform = await startTestPlatform();
  const { become } = platform;
  become("solo", demo.cafe);
  const { items } = await mediathequeReaderClient.selection();
  // Handed back to the tests, so that one can send the very same submission again.
  const key = randomUUID();
  await mediathequeReaderClient.submit(key);
  // The list has the latest first, so this is the new request and not one of Solo's from the demo
  // data.
  const [request = expect.fail("No request")] = await mediathequeReaderClient.requests();
  expect(request.items.map(({ entityId }) => entityId)).toEqual(items.map(({ entityId }) => entityId));
  return { ...platform, key, request };
};

test("a selection sent again after a lost answer is one request", async () => {
  const { key, request } = await submitSelection();
  const requests = await mediathequeReaderClient.requests();
  // The selection is already empty at this point. The known key still succeeds because it leads
  // back to the stored request, whereas the fresh key below is refused.
  await mediathequeReaderClient.submit(key);
  expect(await mediathequeReaderClient.requests()).toEqual(requests);
  expect((await mediathequeReaderClient.selection()).items).toEqual([]);
  await expect(mediathequeReaderClient.submit(randomUUID())).rejects.toThrow("Votre sélection est vide.");
  expect(request).toMatchObject({ status: "received", kind: null });
});

test("a request goes one step at a time, and its reader hears of each", async () => {
  const { become, signIn, request } = await submitSelection();
  // This socket stays Solo's while become switches the API clients to the staff. It is opened
  // without a workspace, so the event itself has to say which library it concerns.
  const socket = await signIn("solo", null).connect();
  const move = async (status: MediathequeRequestStatus) => {
    // Listens before the move, since the event could arrive before the call is answered.
    const told = nextEvent(socket, "mediathequeRequestChanged");
    await libraryApi.moveRequest(request.id, status);
    expect(await told).toEqual({ espaceId: demo.cafe });
  };

  become("hanta", demo.cafe);
  // Skips “confirmed”, so it is refused with the status that the request still has.
  await expect(libraryApi.moveRequest(request.id, "ready")).rejects.toThrow("« Reçue »");
  await move("confirmed");
  // The same step sent again changes nothing.
  await libraryApi.moveRequest(request.id, "confirmed");
  become("solo", demo.cafe);
  // Once the staff has confirmed, the reader can no longer cancel, though the staff still could.
  await expect(mediathequeReaderClient.cancel(request.id)).rejects.toThrow("« Confirmée »");
  become("hanta", demo.cafe);
  for (const status of ["preparing", "ready", "delivered"] as const) await move(status);
  // “delivered” has no next step, which closes the request to cancelling as well as to becoming a
  // transfer.
  await expect(libraryApi.moveRequest(request.id, "cancelled")).rejects.toThrow("« Remise »");
  await expect(libraryApi.qualifyRequest(request.id, "transfer")).rejects.toThrow("« Remise »");
});

test("nobody sees or cancels another reader's request", async () => {
  const { become, own, request } = await submitSelection();
  // Noro must be an active reader, or the scope would refuse the calls before any request is
  // looked up and the test would prove nothing about ownership.
  own(demo.cafe)(readers).add({ utilisateurId: demo.noro, status: "active" });
  become("noro", demo.cafe);
  expect(await mediathequeReaderClient.requests()).toEqual([]);
  await expect(mediathequeReaderClient.cancel(request.id)).rejects.toThrow("Cette demande n’existe pas.");
});

test("a note and a review that a reader writes to the assistant are kept for the works they were given last", async () => {
  const { become } = await startTestPlatform();
  const socket = await become("solo", demo.cafe).connect();
  const { conversationId } = await communicationsApi.startAssistant(demo.cafe, null);
  const ask = async (question: string) => {
    const answer = nextEvent(socket, "message:notify");
    await communicationsApi.send("personal", conversationId, question, question);
    return parseMessageNotifyEvent(await answer).message.content;
  };
  // The two works of Solo's only delivered demo request, in the order in which the request holds
  // them.
  const titles = "« Le Bal des marées » et « Capitaine Tamarin »";
  // “NOTE 6” is understood as a rating and then refused for its value, so it gets the advice on
  // the range and not the assistant's stock reply.
  expect(await ask("NOTE 6")).toContain("de 1 à 5");
  expect(await ask("NOTE 4")).toBe(`Votre note de 4 sur 5 est enregistrée pour ${titles}.`);
  // “Bien” has 4 characters, below the minimum of 10. The next review has 17 and passes.
  expect(await ask("AVIS : Bien")).toContain("entre 10 et 1 500 caractères");
  expect(await ask("AVIS : votre commentaire")).toBe(`${titles} : Votre avis est publié.`);

  const delivered = (await mediathequeReaderClient.requests()).find(({ status }) => status === "delivered");
  become("hanta", demo.cafe);
  // Each work of the request must carry the rating and the review. The count of 1 also shows that
  // the refused “NOTE 6” left nothing behind.
  for (const work of delivered?.items ?? expect.fail("No delivered request"))
    expect(await catalogueApi.feedback(work, null)).toMatchObject({
      rating: { average: 4, count: 1 },
      reviews: { items: [{ body: "votre commentaire" }] },
    });
});

test("the works that the library lacks are suggested, the most wanted first", async () => {
  (await startTestPlatform()).become("hanta", demo.cafe);
  // Solo and Mamy both asked for the first title and only Solo for the second, in a request that
  // was cancelled and still counts.
  const titles = (await libraryApi.acquisitionSuggestions()).map(({ titrePrincipal }) => titrePrincipal);
  expect(titles).toEqual(["Orbite basse pour Hélène", "Le Dernier Cinéma de Tanambe-Sud"]);
});
