/*
 * Checks which return paths tasmioReturnPath hands back unchanged and which it refuses.
 */
import { expect, test } from "vitest";
import { tasmioReturnPath } from "./tasmioReturnPath";

test.each([null, "/espace/tasmio/models", "/espace/tasmio/assistant-cv/infos?localId=local-1#photo"])(
  "a person goes back to %s",
  (path) => expect(tasmioReturnPath(path)).toBe(path),
);

// The first is an internal path but no CV page; the others lead to another host, the last because
// URL parsers read a backslash as a slash.
test.each(["/espace/tasmio/dashboard", "https://ailleurs.test/espace/tasmio", "//ailleurs.test", "/\\ailleurs.test"])(
  "%s is no way back",
  (path) => expect(() => tasmioReturnPath(path)).toThrow("Le chemin de retour TASMIO est invalide."),
);
