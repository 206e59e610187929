/*
 * Checks which texts become the address of a page in a pane, and which give null.
 */
import { expect, test } from "vitest";
import { normalizePaneUrl } from "./paneUrl";

// Dots in a path are resolved before the route is matched, and an address that can't be parsed
// gives null instead of throwing.
test.each([
  ["/espace/crm/12?onglet=notes#bas", "/espace/crm/12?onglet=notes#bas"],
  ["/crm/activites", "/espace/crm/activites"],
  ["/espace/inconnu", "/espace/inconnu"],
  ["/espace", null],
  ["/espace/../comptes/profil", null],
  ["/comptes/profil", null],
  ["//autre.example/espace/crm", null],
  ["https://autre.example/espace/crm", null],
  ["http://[", null],
  ["/espace/%E0%A4%A", null],
  ["/espace/mediatheques/catalogue-prive/selection", null],
])("the text %s opens %s in a pane", (text, url) => expect(normalizePaneUrl(text)).toBe(url));
