/*
 * Checks the two ways in which a library meets Messenger: the staff links a Page to it, and a
 * person becomes its reader through a link. Both must bear being repeated after a lost answer, yet
 * stay closed to anybody but the person who began. The second part relies on the single link that
 * the demo data adds.
 */
import { demo } from "@platform/core/demo";
import { now } from "@platform/core/time";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { mediathequeDirectoryApi } from "@/modules/mediatheques/compte/mediathequeDirectoryApi";
import { libraryApi } from "@/modules/mediatheques/mediathequesApi";
import { readers } from "../lecteurs/readers";
import { demoAssociationToken } from "./messenger.demo";
import { associationLinks } from "./messengerAssociation";

/**
 * Starts the connection and takes the selection's id from the authorization address, without
 * visiting it. Should the id be absent, the empty string makes the calls that use it fail.
 */
const openSelection = async () => {
  const { authorizationUrl } = await libraryApi.connectMessengerPage();
  return new URL(authorizationUrl).searchParams.get("selectionId") ?? "";
};

test("a Page is linked by who was let see it, also when the answer is lost, and unlinked", async () => {
  const { become } = await startTestPlatform();
  become("hanta", demo.cafe);
  const selectionId = await openSelection();
  const { pages } = await libraryApi.messengerPageOptions(selectionId);
  const [{ pageId } = { pageId: "" }] = pages;
  // An id that wasn't offered is refused, and the selection remains usable for the right choice.
  await expect(libraryApi.selectMessengerPage(selectionId, "1")).rejects.toThrow("Choisissez une Page de la liste.");
  await libraryApi.selectMessengerPage(selectionId, pageId);
  // Repeats the choice as a client would when the first answer was lost. It must succeed and leave
  // the Page connected.
  await libraryApi.selectMessengerPage(selectionId, pageId);
  expect(await libraryApi.messengerPage()).toMatchObject({ ...pages[0], status: "connected" });

  // The selection belongs to Hanta. Tiana, in the same workspace, is told that it has expired, yet
  // may disconnect the Page that Hanta linked.
  become("tiana", demo.cafe);
  for (const attempt of [
    libraryApi.messengerPageOptions(selectionId),
    libraryApi.selectMessengerPage(selectionId, pageId),
  ])
    await expect(attempt).rejects.toThrow("Ce choix de Page a expiré.");
  await libraryApi.disconnectMessengerPage();
  expect(await libraryApi.messengerPage()).toEqual({ status: "none" });
});

test("a link sent in Messenger makes one reader, who may use it again", async () => {
  const { become, own } = await startTestPlatform();
  const associate = () => mediathequeDirectoryApi.associateConversation(demoAssociationToken);
  become("hanta");
  // This refusal doesn't use the link up, since Noro can still take it afterwards.
  await expect(associate()).rejects.toThrow("Liez d’abord votre compte Facebook.");
  become("noro");
  const answer = await associate();
  expect(answer.catalogueUrl).toContain("cafe-reseau");
  expect(await associate()).toEqual(answer);
  // The second use gave the same answer and added no second reader.
  expect(own(demo.cafe)(readers).where({ utilisateurId: demo.noro })).toHaveLength(1);
  // The link is tied to Noro by now, so it is refused to the next person.
  become("mamy");
  await expect(associate()).rejects.toThrow("déjà été utilisé");
});

test("an expired link associates nobody", async () => {
  const { become, own } = await startTestPlatform();
  // 1 is the id of the link from the demo data. Ending it now spares the test a wait.
  own(demo.cafe)(associationLinks).change(1, { expiration: now() });
  become("noro");
  await expect(mediathequeDirectoryApi.associateConversation(demoAssociationToken)).rejects.toThrow("a expiré");
  // Noro has no library, so the refused attempt didn't leave a reader behind.
  expect(await mediathequeDirectoryApi.libraries()).toEqual([]);
});
