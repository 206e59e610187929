import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { assetsApi } from "./assetsApi";

beforeEach(() => {
  vi.stubEnv("NEXT_PUBLIC_API_URL", "https://api.example.test");
  setActiveEspaceId(1);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});

test("a query leaves out what is empty and repeats the key of a list; an id fills one segment", async () => {
  const requests = stubPlatform(() => success(null));
  await assetsApi.list({ search: "", status: [""] });
  await assetsApi.list({ search: "a b&c", status: ["active", "sold"], page: 0 });
  await assetsApi.types({ active: false });
  await assetsApi.detail("a/b?c");
  expect(requests.map(pathOf)).toEqual([
    "/api/assets",
    "/api/assets?search=a+b%26c&status=active&status=sold&page=0",
    "/api/assets/types?active=false",
    "/api/assets/a%2Fb%3Fc",
  ]);
});

test("a call ends after 45 s with its path, and a write may then have been saved", async () => {
  vi.useFakeTimers();
  stubPlatform(() => new Promise(() => {}));
  const failures = Promise.all(
    [assetsApi.list({ page: 1 }), assetsApi.recalculate("a")].map((call) => call.catch((error) => error)),
  );
  await vi.advanceTimersByTimeAsync(45_000);
  expect(await failures).toMatchObject([
    { message: "assets_request_timeout: /api/assets?page=1", mayBeSaved: false },
    { message: "assets_request_timeout: /api/assets/a/recalculate", mayBeSaved: true },
  ]);
});

test("a refused download fails with its status", async () => {
  stubPlatform(() => refusal(403, "permissionDenied"));
  await expect(assetsApi.qrCodeBlob("a")).rejects.toThrow("assets_download_http_error_403");
});
