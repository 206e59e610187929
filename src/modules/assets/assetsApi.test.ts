/*
 * Checks what callers of the assets API rely on: the addresses it asks for, the defaults it fills
 * in and the errors it throws. Each test puts its own answers in place with stubPlatform, calls
 * assetsApi, then compares the requested paths or the values that come back. The base URL and the
 * active espace are set before each test, and the globals, environment and clock are put back
 * after it.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import * as v from "valibot";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { assetsApi } from "./assetsApi";
import { assetTypeDefaults, assetTypeSchema } from "./records/assetType";
import { assetCategoryDefaults, assetCategorySchema } from "./records/category";

beforeEach(() => {
  vi.stubEnv("NEXT_PUBLIC_API_URL", "https://api.example.test");
  setActiveEspaceId(1);
});
afterEach(() => {
  // Only the timeout test fakes the clock, but restoring it here also covers a run in which that
  // test fails halfway.
  vi.useRealTimers();
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});

test("a query leaves out what is empty and repeats the key of a list; an id fills one segment", async () => {
  const requests = stubPlatform(() => success([]));
  // An empty string inside a list is dropped like an empty string alone, so no "?" remains.
  await assetsApi.list({ search: "", status: [""] });
  // Page 0 must stay in the address although it is falsy, as must the false of the next call.
  await assetsApi.list({ search: "a b&c", status: ["active", "sold"], page: 0 });
  await assetsApi.types({ active: false });
  // The "/" and "?" are encoded, so this id can neither add a segment nor start a query.
  await assetsApi.detail("a/b?c");
  expect(requests.map(pathOf)).toEqual([
    "/api/assets",
    "/api/assets?search=a+b%26c&status=active&status=sold&page=0",
    "/api/assets/types?active=false",
    "/api/assets/a%2Fb%3Fc",
  ]);
});

test("a type and a category that lack fields can be saved again, with the defaults of new ones", async () => {
  const stored = { id: 3, name: "Fours", color: null, assignable: false };
  stubPlatform(() => success([stored]));
  const [type] = await assetsApi.types();
  // The null colour ends as the default, while the stored false survives.
  expect(v.parse(assetTypeSchema, type)).toEqual({ ...assetTypeDefaults, name: "Fours", assignable: false });

  stubPlatform(() => success([{ ...stored, typeId: 1, maintenanceFrequencyDays: null }]));
  const [category] = await assetsApi.categories();
  expect(v.parse(assetCategorySchema, category)).toEqual({
    ...{ ...assetCategoryDefaults, typeId: 1, name: "Fours" },
    maintenanceFrequencyDays: 0,
  });
});

test("a call ends after 45 s with its path, and a write may then have been saved", async () => {
  vi.useFakeTimers();
  // This answer never settles, so nothing but the time limit can end the two calls.
  stubPlatform(() => new Promise(() => {}));
  // The handlers are attached before the clock moves, and turn each rejection into a value so that
  // both errors can be compared.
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
