/*
 * Checks the order, the keys and the labels that nested tabs get when they are flattened.
 */
import { expect, test } from "vitest";
import { flattenAccountMenuTabs } from "./flattenAccountMenuTabs";

test("each tab stands before those inside it, and one without words gives only its inside", () => {
  const tabs = [
    { key: "vpn", label: "VPN", href: "/vpn", extras: [{ href: "/vpn/etat", title: "État", disabled: true }] },
    { icon: "⋯", extras: [{ ariaLabel: "Aide" }] },
  ];
  // The second tab has neither key nor address, so its index 1 and its child's index 0 make
  // "menu-1-0". `toEqual` passes over properties that are undefined.
  expect(flattenAccountMenuTabs(tabs, "menu")).toEqual([
    { key: "menu-vpn", label: "VPN", disabled: false, href: "/vpn" },
    { key: "menu-vpn-/vpn/etat", label: "État", disabled: true, href: "/vpn/etat" },
    { key: "menu-1-0", label: "Aide", disabled: false },
  ]);
});
