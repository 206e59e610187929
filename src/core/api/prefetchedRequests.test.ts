import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { EspaceSwitchError } from "../records/apiErrors";
import { getNativeBridge } from "../shell/nativeBridge";
import { abortEspaceRequests, espaceClient } from "./espaceClient";
import { dropPrefetchedAnswers, prefetchRequest } from "./prefetchedRequests";
import { create, read } from "./requestInits";

const path = "/espaces/lieux";
const readPlaces = (espaceId = 12) => espaceClient(espaceId).request(path, read);

/** Answers the first request for the places as told, and every other one with "fresh". */
const prefetchPlaces = async (first: () => Response | Promise<Response> = () => success("prefetched")) => {
  const answers = [first];
  const requests = stubPlatform((request) => (pathOf(request) === path && answers.shift()?.()) || success("fresh"));
  prefetchRequest(path, 12);
  await vi.waitFor(() => expect(requests).toHaveLength(1));
};

beforeEach(() => {
  dropPrefetchedAnswers();
  stubBridge();
  Object.assign(getNativeBridge() ?? {}, { headers: async () => new Headers({ authorization: "Bearer jeton" }) });
});
afterEach(() => {
  vi.useRealTimers();
});

test("a prefetched answer serves one request, of its own workspace", async () => {
  await prefetchPlaces();
  expect([await readPlaces(14), await readPlaces(), await readPlaces()]).toEqual(["fresh", "prefetched", "fresh"]);
});

test.each<[string, () => unknown]>([
  ["a write", () => espaceClient(12).request("/espaces/lieux/3/archive", create())],
  ["a long wait", () => vi.setSystemTime(Date.now() + 11_000)],
])("it is not used after %s", async (_name, happen) => {
  await prefetchPlaces();
  await happen();
  expect(await readPlaces()).toBe("fresh");
});

test("it outlives a POST that changes nothing that was read", async () => {
  await prefetchPlaces();
  await espaceClient(12).request("/api/comptabilite/initialization", { ...create({}), keepsPrefetched: true });
  expect(await readPlaces()).toBe("prefetched");
});

test("a 401 or a lost connection is sent again the usual way, while another refusal reaches the caller", async () => {
  for (const fail of [() => refusal(401, "sessionExpired"), () => Promise.reject(new TypeError("Failed to fetch"))]) {
    await prefetchPlaces(fail);
    expect(await readPlaces()).toBe("fresh");
  }
  await prefetchPlaces(() => refusal(403, "espaceAccessDenied"));
  await expect(readPlaces()).rejects.toMatchObject({ status: 403 });
});

test("a switch of workspace ends a request that waits for it", async () => {
  await prefetchPlaces(() => new Promise(() => {}));
  const places = readPlaces();
  abortEspaceRequests();
  await expect(places).rejects.toBeInstanceOf(EspaceSwitchError);
});

test("nothing is sent ahead without a stored session", async () => {
  stubBridge();
  const requests = stubPlatform(() => success("fresh"));
  prefetchRequest("/espaces", null);
  await readPlaces();
  expect(requests.map(pathOf)).toEqual([path]);
});
