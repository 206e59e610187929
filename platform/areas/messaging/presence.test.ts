import { demo } from "@platform/core/demo";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";

test("whoever watches a person is told when they come, and when they have left", async () => {
  const platform = await startTestPlatform();
  const hanta = await platform.signIn("hanta").connect();
  const noticed = nextEvent(hanta, "presence:initial");
  hanta.emit("presence:subscribe", { utilisateurIds: [demo.solo] });
  hanta.emit("presence:subscribe", { utilisateurIds: [demo.solo] });
  hanta.emit("presence:unsubscribe", { utilisateurIds: [demo.solo] });
  expect(await noticed).toMatchObject({ [demo.solo]: { online: false, status: "lastSeen" } });

  const arrival = nextEvent(hanta, "presence:update");
  const solo = await platform.signIn("solo").connect();
  solo.emit("presence:ping");
  expect(await arrival).toEqual({ utilisateurId: demo.solo, online: true, status: "online", lastSeen: null });
  const departure = nextEvent(hanta, "presence:update");
  solo.disconnect();
  expect(await departure).toMatchObject({ online: false, status: "lastSeen", lastSeen: expect.any(String) });
});
