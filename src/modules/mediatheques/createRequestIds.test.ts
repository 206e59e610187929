import { expect, test } from "vitest";
import { createRequestIds } from "./createRequestIds";

test("the same content keeps its id until it has succeeded, and other content never gets it", () => {
  const { idFor, forget } = createRequestIds();
  const first = idFor(["movie:1"]);
  expect(idFor(["movie:1"])).toBe(first);
  const ids = [first, idFor(["movie:1", "movie:2"]), idFor(["movie:1"])];
  forget();
  ids.push(idFor(["movie:1"]));
  expect(new Set(ids).size).toBe(4);
});
