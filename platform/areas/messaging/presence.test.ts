import { demo } from "@platform/core/demo";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";

test("whoever watches a colleague is told when they come and when they have left, and nothing of a stranger", async () => {
  const platform = await startTestPlatform();
  const hanta = await platform.signIn("hanta").connect();
  const noticed = nextEvent(hanta, "presence:initial");
  hanta.emit("presence:subscribe", { utilisateurIds: [demo.solo, demo.tiana] });
  hanta.emit("presence:subscribe", { utilisateurIds: [demo.tiana] });
  hanta.emit("presence:unsubscribe", { utilisateurIds: [demo.tiana] });
  expect(await noticed).toEqual({ [demo.tiana]: { online: false, status: "lastSeen", lastSeen: null } });

  const arrival = nextEvent(hanta, "presence:update");
  const solo = await platform.signIn("solo").connect();
  const tiana = await platform.signIn("tiana").connect();
  solo.emit("presence:ping");
  await solo.emitWithAck("espace:leave");
  tiana.emit("presence:ping");
  expect(await arrival).toEqual({ utilisateurId: demo.tiana, online: true, status: "online", lastSeen: null });
  const departure = nextEvent(hanta, "presence:update");
  tiana.disconnect();
  expect(await departure).toMatchObject({ online: false, status: "lastSeen", lastSeen: expect.any(String) });
});
