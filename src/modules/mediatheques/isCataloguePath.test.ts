import { expect, test } from "vitest";
import { isCataloguePath } from "./isCataloguePath";

test.each([
  ["", true],
  ["/", true],
  ["/catalogues/detail/movie/1", true],
  ["/genres//", true],
  ["/catalogues-archive", false],
  ["/transferts", false],
  ["/details", false],
  ["-archive", false],
])("/espace/mediatheques%s: %s", (path, isCatalogue) => {
  expect(isCataloguePath(`/espace/mediatheques${path}`)).toBe(isCatalogue);
});
