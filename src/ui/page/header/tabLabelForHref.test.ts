import { expect, test } from "vitest";
import { tabLabelForHref } from "./tabLabelForHref";

const tabs = [
  { label: "Accueil", href: "/espace/wifi" },
  { label: "Réglages", extras: [{ label: " ", title: "Liste des tarifs", href: "/espace/wifi/plans/" }] },
  { label: "Sites", href: "/espace/wifi/sites?view=list" },
];

test.each([
  ["/espace/wifi/sites", "Sites"],
  ["/espace/wifi/plans", "Liste des tarifs"],
  ["/espace/wifi/sessions", null],
])("the page %s is called %s", (href, name) => expect(tabLabelForHref(tabs, href)).toBe(name));
