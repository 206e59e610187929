/*
 * Follows the path by which a person returns after sign-in and the choice of a workspace: which
 * ones are accepted, what purpose is read from them, and how they are nested in two redirects.
 */
import { expect, test } from "vitest";
import { purposeOf, tasmioReturnPath, tasmioSignInPath } from "./tasmioPublicAccess";

test.each([
  null,
  "/espace/tasmio/models",
  "/espace/tasmio/assistant-cv/infos?localId=local-1#photo",
  "/espace/tasmio/postuler/4",
  "/espace/tasmio/candidatures",
  "/tarification#Pro",
])("a person goes back to %s", (path) => expect(tasmioReturnPath(path)).toBe(path));

// The first is an internal path that isn't among the accepted pages. The others lead to another
// host, since a URL parser reads the backslash as a slash.
test.each(["/espace/tasmio/dashboard", "https://ailleurs.test/espace/tasmio", "//ailleurs.test", "/\\ailleurs.test"])(
  "%s is no way back",
  (path) => expect(() => tasmioReturnPath(path)).toThrow("Le chemin de retour TASMIO est invalide."),
);

// The purpose is read from an address where the path was encoded twice: `tasmio/documents` has
// become `tasmio%252Fdocuments`, which the pattern still matches.
test.each([
  ["/espace/tasmio/apercu/cv/local-1", "document"],
  ["/espace/tasmio/documents", "document"],
  ["/espace/tasmio/postuler/4", "offer"],
  ["/tarification#Pro", "plan"],
  ["/espace/tasmio/models", null],
])("sign-in on the way to %s is for: %s", (path, purpose) => expect(purposeOf(tasmioSignInPath(path))).toBe(purpose));

test("sign-in leads to the choice of a workspace, which leads back to the draft", () => {
  const draft = "/espace/tasmio/apercu/cv/local-1?zoom=1&a=b#page";
  const redirectOf = (path: string) => new URL(path, "https://brevantil.test").searchParams.get("redirect") ?? "";
  const choice = redirectOf(tasmioSignInPath(draft));
  // Each `redirectOf` undoes one level of encoding, so the draft's own `&` survives both.
  expect([choice.split("?")[0], redirectOf(choice)]).toEqual(["/comptes/espaces", draft]);
  expect(() => tasmioSignInPath(null)).toThrow("Le chemin de retour TASMIO est obligatoire.");
});
