/*
 * Pins down the public path of an offer: accents come out percent-encoded before the id, and a bad
 * id or slug throws instead of giving a path.
 */
import { expect, test } from "vitest";
import { rhOfferCanonicalPath } from "./rhPublication";

test("an offer’s path holds its encoded slug and its id", () => {
  expect(rhOfferCanonicalPath({ id: 42, slug: "employé-de-rayon" })).toBe("/emplois/employ%C3%A9-de-rayon-42");
});

test.each([
  [0, "a"],
  [1.5, "a"],
  [1, ""],
  [1, "a--b"],
  [1, "-a"],
  [1, "a-"],
  [1, "a b"],
  [1, "../a"],
])("the id %j with the slug %j is refused", (id, slug) => {
  expect(() => rhOfferCanonicalPath({ id, slug })).toThrow("rhOfferCanonicalIdentityInvalid");
});
