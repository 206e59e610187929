/*
 * Checks who gets into a library's catalogue and what they can reach there: works, staff routes,
 * the assistant and pictures. The shared start picks one work that the demo library holds and one
 * that it lacks, so the tests can compare both answers. Some tests act through signIn, which gives
 * separate callers, others through become, which switches the person behind the API clients.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { communicationsApi } from "@/messaging/api/communicationsApi";
import { mediathequeReaderClient } from "@/modules/mediatheques/mediathequeReaderClient";
import { libraryApi } from "@/modules/mediatheques/mediathequesApi";
import { works } from "../catalogue/works";
import { heldWorkIds } from "../ordinateurs/computers";
import { pictureToken } from "./readerPictures";

const client = "/api/mediatheques/client";

const start = async () => {
  const platform = await startTestPlatform();
  const held = heldWorkIds(platform.own(demo.cafe));
  // Both works are movies, so that being held is the difference that the tests rely on.
  const findWork = (isHeld: boolean) => {
    const work = platform
      .store(works)
      .find(({ entityId, entityType }) => entityType === "movie" && held.has(entityId) === isHeld);
    return work ?? expect.fail("No such work");
  };
  return { ...platform, heldWork: findWork(true), missingWork: findWork(false) };
};

test("a reader sees their library on its own host, and no staff route", async () => {
  const { signIn, heldWork, missingWork } = await start();
  const solo = signIn("solo", demo.cafe);
  const details = (work: typeof heldWork) =>
    solo.call(`POST ${client}/details`, { entityType: work.entityType, entityId: work.entityId });
  expect(await solo.call(`GET ${client}/context`)).toEqual({ espaceId: demo.cafe, nom: "Café Réseau" });
  expect(await details(heldWork)).toMatchObject({ content: { titrePrincipal: heldWork.titrePrincipal } });
  // The work exists in the store, so this refusal comes from the library not holding it.
  expect(await details(missingWork)).toBe("404 invalidReference");
  // Being a reader doesn't make Solo a member of the workspace, which the staff's routes ask for.
  expect(await solo.call("GET /api/mediatheques/management/readers")).toBe("403 espaceAccessDenied");

  // Solo is signed in both times. What fails is the place: first a library where they aren't a
  // reader, then no library at all.
  expect(await signIn("solo", demo.epicerie).call(`GET ${client}/context`)).toBe("403 forbidden");
  expect(await signIn("solo", null).call(`GET ${client}/context`)).toBe("403 forbidden");
  // The staff reads the catalogue on its own pages.
  expect(await signIn("hanta", demo.cafe).call(`GET ${client}/context`)).toBe("403 forbidden");
});

test("a reader whose access is withdrawn sees nothing until it is restored", async () => {
  const { become } = await start();
  // Changes the access as Hanta and always ends as Solo, so the checks after each call are made as
  // the reader.
  const setActive = async (active: boolean) => {
    become("hanta", demo.cafe);
    await libraryApi.setReaderActive(demo.solo, active);
    expect(await libraryApi.readers()).toContainEqual({
      utilisateurId: demo.solo,
      prenom: "Solo",
      nom: "Ravelo",
      active,
    });
    become("solo", demo.cafe);
  };
  await setActive(false);
  await expect(mediathequeReaderClient.context()).rejects.toThrow("Votre accès a été retiré.");
  await expect(mediathequeReaderClient.selection()).rejects.toThrow("Votre accès a été retiré.");
  await setActive(true);
  // The selection is still there, as withdrawing access touches only the reader's status.
  expect((await mediathequeReaderClient.selection()).items).not.toEqual([]);
});

test("a work that a reader asks the assistant about joins their selection once, and the assistant says so each time", async () => {
  const { become, heldWork, missingWork } = await start();
  become("solo", demo.cafe);
  const ask = ({ entityType, entityId }: typeof heldWork) =>
    communicationsApi.startAssistant(demo.cafe, { entityType, entityId });
  // Takes the work out in case the selection already has it, so that the first question is sure to
  // add it.
  await mediathequeReaderClient.changeSelection(heldWork, false);
  await ask(heldWork);
  // Both questions land in the same conversation, so its messages show the two answers in turn:
  // added, then already there.
  const { conversationId } = await ask(heldWork);
  const messages = await communicationsApi.messages("personal", conversationId);
  expect(messages.map(({ content }) => content)).toEqual([
    expect.stringContaining(`J’ai ajouté « ${heldWork.titrePrincipal} »`),
    expect.stringContaining(`« ${heldWork.titrePrincipal} » est déjà dans votre sélection`),
  ]);
  expect((await mediathequeReaderClient.selection()).items.at(-1)).toMatchObject({ entityId: heldWork.entityId });
  await expect(ask(missingWork)).rejects.toThrow("Cette médiathèque n’a pas ce contenu.");
});

test("a picture is sent to the readers of the library that its address was made for", async () => {
  const { signIn, store, heldWork } = await start();
  const pictureId = heldWork.pictureId ?? expect.fail("No picture");
  const ask = async (login: "solo" | "mamy", token: string) => {
    const answer = await signIn(login, demo.cafe).send(`GET /mediatheques-reader-media/${token}`);
    return [answer.status, answer.headers.get("content-type")];
  };
  const token = pictureToken(store, demo.cafe, pictureId);
  // 32 bytes make 43 characters in base64url without padding.
  expect(token).toMatch(/^[\w-]{43}$/);
  expect(await ask("solo", token)).toEqual([200, "image/svg+xml"]);
  // Mamy's access is revoked, so the scope refuses with 403 before the token is read.
  expect((await ask("mamy", token))[0]).toBe(403);
  // A genuine token, but signed for another library: computing it again for this one gives a
  // different result, hence 404.
  expect((await ask("solo", pictureToken(store, demo.epicerie, pictureId)))[0]).toBe(404);
  // The picture's id at the start is intact and only the end of the signature is changed, which is
  // enough to make the token unknown.
  expect((await ask("solo", `${token.slice(0, -2)}AA`))[0]).toBe(404);
});
