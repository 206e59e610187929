/*
 * Checks arrangeDock and findActiveSlot without rendering anything: the width at which an entry
 * moves into the panel, the place lit for a path, and the links on a workspace's own host.
 */
import { ShieldCheck } from "lucide-react";
import { expect, test } from "vitest";
import { arrangeDock, findActiveSlot } from "./arrangeDock";

const navItem = (key: string, href: string) => ({ key, href, label: key, icon: ShieldCheck, hasNews: false });
const navItems = [navItem("securite", "/comptes/securite"), navItem("mediatheques", "/comptes/mediatheques")];
/**
 * The spread comes last, so a test names only what it changes.
 */
const arrange = (content: { width?: number; tenantSubdomain?: string }) =>
  arrangeDock({
    navItems,
    width: 390,
    tenantSubdomain: null,
    hasUnreadMessages: false,
    hasUnreadNotifications: false,
    ...content,
  });
const keysOf = (items: { key: string }[]) => items.map(({ key }) => key).join(" ");

// (3 + 1 + 2) * 60 is 360: at exactly that width "mediatheques" still fits, and one pixel less
// sends it to the panel, after "securite" as in navItems.
test.each([
  [360, "home espace mediatheques NotificationsList", "messages securite"],
  [359, "home espace NotificationsList", "messages securite mediatheques"],
])("a dock %i px wide holds %s, its panel %s", (width, inDock, inPanel) => {
  const { dockItems, panelItems } = arrange({ width });
  expect([keysOf(dockItems), keysOf(panelItems)]).toEqual([inDock, inPanel]);
});

// Deeper pages light their entry too, but "/" has to match itself alone, or "/contact" would light
// "home".
test.each([
  ["/", "home"],
  ["/comptes/espaces/12", "espace"],
  ["/comptes/profil/verifications", "profile"],
  ["/comptes/securite/deux-facteurs", "menu"],
  ["/comptes/mediatheques", "mediatheques"],
  ["/contact", undefined],
])("on %s the dock lights %s", (pathname, slot) => expect(findActiveSlot(pathname, arrange({}))).toBe(slot));

test("on the host of a workspace the dock leads into that workspace", () => {
  const { dockItems, profileHref } = arrange({ tenantSubdomain: "epicerie-hanta" });
  expect(dockItems.find(({ key }) => key === "espace")?.href).toBe("/espace");
  expect(profileHref).toBe("/espace");
});
