/*
 * Checks how `useWifiResource` orders its requests: shared reloads, late answers and events of
 * other sites. Requests stay open until a test resolves or rejects them, so each test chooses the
 * order in which the answers arrive.
 */
import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { useWifiResource } from "./useWifiResource";

/** A resource whose requests wait until the test answers them. */
const renderResource = async () => {
  // In the order they left: index 1 is the second request of the test, whatever its site.
  const requests: { siteId: number; resolve: (text: string) => void; reject: (error: Error) => void }[] = [];
  const { wrapper, receive } = createEspaceWrapper();
  // The first render passes no props, hence the default site; `rerender(2)` then moves the hook to
  // site 2.
  const useStations = (siteId = 1) =>
    useWifiResource(
      ["stations", siteId],
      () => new Promise<string>((resolve, reject) => requests.push({ siteId, resolve, reject })),
      {
        refreshOn: ["wifi:station:changed", "wifi:planChanged"],
        siteId,
      },
    );
  const hook = await renderHook(useStations, { wrapper });
  // Waits for the request to leave, since a reload doesn’t send it at once.
  const request = (index: number) => vi.waitUntil(() => requests[index]);
  return { ...hook, receive, requests, request };
};

test("reloads in a row share a request, whose failure is worded and keeps the data", async () => {
  const { result, requests, request } = await renderResource();
  (await request(0)).resolve("PC 1");
  await expect.poll(() => result.current.data).toBe("PC 1");
  // Both calls are made before either is awaited; awaiting the first would let the second send its
  // own request.
  const reloads = [result.current.refetch(), result.current.refetch()];
  (await request(1)).reject(new Error("routeros_api_timeout"));
  await Promise.all(reloads);
  await expect.poll(() => result.current.error?.message).toContain("ne parvient pas à joindre");
  // Two requests in all: the first load and the one that both reloads shared.
  expect([result.current.data, requests.length]).toEqual(["PC 1", 2]);
});

test("an older answer overwrites neither another site’s nor a write’s", async () => {
  const { result, rerender, request } = await renderResource();
  await rerender(2);
  // Written while the load of site 2 is still open. `replace` cancels that load, so its answer,
  // resolved next, must not show.
  result.current.replace("écrit");
  (await request(1)).resolve("site 2, avant");
  (await request(0)).resolve("site 1");
  await expect.poll(() => result.current).toMatchObject({ data: "écrit", isFetching: false });
  await rerender(1);
  // The answer of site 1 came while site 2 was on show, and was still kept under its own key.
  await expect.poll(() => result.current.data).toBe("site 1");
  await rerender(2);
  expect(result.current.data).toBe("écrit");
});

test("an event that names another site reloads nothing", async () => {
  const { result, receive, request, requests } = await renderResource();
  // Arrives while the first load is open. The final count of three shows that it sent nothing: one
  // load, one event for site 1, and one event that names no site and so reloads too.
  receive("wifi:station:changed", { siteId: 2 });
  (await request(0)).resolve("PC 1");
  await expect.poll(() => result.current.data).toBe("PC 1");
  receive("wifi:station:changed", { siteId: 1 });
  (await request(1)).resolve("PC 1");
  receive("wifi:planChanged", {});
  await request(2);
  expect(requests).toHaveLength(3);
});
