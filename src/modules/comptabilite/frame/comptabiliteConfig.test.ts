import { expect, test } from "vitest";
import { accountingMenuForCapabilities, isAccountingPathAllowed } from "./comptabiliteConfig";

test("a group opens its first enabled page, and goes when it has none", () => {
  const menu = accountingMenuForCapabilities(["analytics"]);
  expect(menu.map(({ label, href, extras }) => [label, href, extras?.length])).toEqual([
    ["Accueil", "/espace/comptabilite", undefined],
    ["Écritures", "/espace/comptabilite/entries", 1],
    ["Produits", "/espace/produits?module=comptabilite", undefined],
    ["Pilotage", "/espace/comptabilite/analytics", 2],
    ["Contrôle", "/espace/comptabilite/closing", 1],
    ["Configuration", "/espace/comptabilite/settings/journals", 4],
  ]);
});

test("a capability guards the pages below its own too", () => {
  expect(isAccountingPathAllowed("/espace/comptabilite/clients/12", ["taxes"])).toBe(false);
  expect(isAccountingPathAllowed("/espace/comptabilite/clients/12", ["partners"])).toBe(true);
});
