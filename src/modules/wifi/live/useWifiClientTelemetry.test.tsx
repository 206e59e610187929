/*
 * Feeds simulated socket events to the hook and checks which clients it lists, in one run whose
 * steps build on each other: first two sites, then a reconnection, then another site.
 */
import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { useWifiClientTelemetry } from "./useWifiClientTelemetry";

test("the list holds one site’s clients, and starts again after a lost connection or for another site", async () => {
  const { wrapper, receive } = createEspaceWrapper();
  const { result, rerender } = await renderHook((siteId: number = 3) => useWifiClientTelemetry({ siteId }), {
    wrapper,
  });
  // The router takes its site's id, so the two sites never share an entry in the map of routers.
  const arrives = (siteId: number, clientMac: string) =>
    receive("wifi:clientLifecycle", {
      siteId,
      deviceId: siteId,
      clientMac,
      type: "connected",
      observedAt: new Date().toISOString(),
    });
  const macs = () => result.current.clients.map(({ clientMac }) => clientMac);

  arrives(4, "A");
  arrives(3, "B");
  await expect.poll(macs).toEqual(["B"]);
  receive("disconnect");
  receive("connect");
  arrives(3, "C");
  // B is gone although no departure was received: the reconnection emptied the list.
  await expect.poll(macs).toEqual(["C"]);
  await rerender(4);
  // No polling is needed, as the hook empties its list while rendering the new scope. A, heard
  // earlier for site 4, was dropped on receipt and not kept for later.
  expect(macs()).toEqual([]);
});
