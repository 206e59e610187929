/*
 * Checks how a stored picture path becomes an address: kept as it is, completed with the API's
 * base address and folder, or refused with null or an error.
 */
import { expect, test, vi } from "vitest";
import { dodiVozodaraURL } from "./dodiVozodaraURL";

// Runs after the import, which is enough because the base address is read at each call. Its final
// slash must not be doubled.
vi.stubEnv("NEXT_PUBLIC_API_URL", "https://api.example.test/");
const images = "https://api.example.test/image";

// A path without its folder gets `tasmio/` and has each segment encoded. One that already names it
// only has `#` replaced, so `?v=2` stays a query. `..hanta..jpg` passes because its dots aren't a
// whole segment.
test.each([
  [null, null],
  [" HTTPS://cdn.example.test/a b.png ", "HTTPS://cdn.example.test/a b.png"],
  ["data:image/png;base64,AA", "data:image/png;base64,AA"],
  ["/_next/logo.svg", "/_next/logo.svg"],
  ["/image/x.png", `${images}/x.png`],
  ["image/x.png", `${images}/x.png`],
  ["photos/mon cv.jpg", `${images}/tasmio/photos/mon%20cv.jpg`],
  ["/tasmio/photos/a#1.jpg?v=2", `${images}/tasmio/photos/a%231.jpg?v=2`],
  ["photos/..hanta..jpg", `${images}/tasmio/photos/..hanta..jpg`],
  ["../espaces", null],
  ["tasmio/%2E%2e/espaces", null],
  ["/image/..\\espaces", null],
])("the stored path %s is found at %s", (path, address) => expect(dodiVozodaraURL("tasmio", path)).toBe(address));

test.each([
  ["tasmio", " ", "Le chemin de l’image ne peut pas être vide."],
  ["tasmio", "//cdn.example.test/a.png", "L’URL de l’image doit déclarer son protocole."],
  ["tasmio", "http://", "Le protocole de l’image est invalide."],
  [" ", "photos/a.jpg", "L’entité de stockage de l’image est obligatoire."],
])("in %j the path %j is refused", (entity, path, message) =>
  expect(() => dodiVozodaraURL(entity, path)).toThrow(message),
);
