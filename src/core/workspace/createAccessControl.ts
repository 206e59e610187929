/*
 * Decides whether a person may open a link, use a permission or see a menu entry. A link is
 * reduced to its path, numeric segments become ":id", and the first matching entry of
 * `accessRules` is checked against the person and the workspace's rights. Menu entries pass the
 * same check and then their own requirements. Nothing is stored, so new rights need a new access
 * control.
 */
import { isPathUnder, isPublicCvPath } from "../navigation/appPaths";
import type { SessionUser } from "../records/account";
import type { EspacePermissionKey } from "../records/espacePermissionKeys";
import type { ModuleKey } from "../records/moduleKeys";
import { type AccessRequirements, accessRules } from "./accessRules";

/** An entry of a menu, with what it asks beyond its page. */
export type AccessTab = AccessRequirements & { href: string; hidden: boolean };

export type EspaceRights = {
  hasModule: (codeModule: ModuleKey) => boolean;
  hasEspacePermission: (permissionKey: EspacePermissionKey) => boolean;
};

const localPathOf = (href: string) => {
  if (href === "") throw new Error("Le href du contrôle d’accès est obligatoire.");
  if (!href.startsWith("/")) throw new Error("Le href du contrôle d’accès doit être un chemin local.");
  // The `s` flag lets the dot match line breaks, so the whole query or fragment goes:
  // "/espace/wifi?site=3#top" becomes "/espace/wifi".
  return href.replace(/[?#].*$/s, "");
};

/** What a person may open and do; outside any workspace (no rights) nothing that asks for one. */
export const createAccessControl = (utilisateur: SessionUser | null, rights: EspaceRights | null) => {
  const canAccessPermission = (permissionKey: EspacePermissionKey) =>
    rights?.hasEspacePermission(permissionKey) ?? false;

  // A null requirement asks for nothing, but a null person fails even when all three are null. Any
  // path that has a rule therefore needs a session.
  const isMet = ({ systemRole, espacePermission, moduleAccess }: AccessRequirements) =>
    utilisateur !== null &&
    (systemRole === null || utilisateur.systemRoles.includes(systemRole)) &&
    (espacePermission === null || canAccessPermission(espacePermission)) &&
    (moduleAccess === null || (rights?.hasModule(moduleAccess.codeModule) ?? false));

  const canAccessHref = (href: string) => {
    const path = localPathOf(href);
    if (rights && isPublicCvPath(path)) return true;
    // "/espace/wifi/sites/12/vouchers" becomes "/espace/wifi/sites/:id/vouchers". The lookahead
    // leaves the next slash in place, so two numeric segments in a row are both replaced.
    const pattern = path.replace(/\/\d+(?=\/|$)/g, "/:id");
    // The first match wins, so a narrower prefix has to stand before a wider one in `accessRules`.
    // A path without a rule is open to everyone.
    const rule = accessRules.find(({ prefix }) => isPathUnder(pattern, prefix));
    return rule === undefined || isMet(rule);
  };

  const canAccessTab = (tab: AccessTab) => !tab.hidden && canAccessHref(tab.href) && isMet(tab);

  return {
    canAccessHref,
    canAccessPermission,
    canAccessTab,
    // The type parameter keeps the caller's own fields, such as a `key`, on the entries returned.
    filterTabs: <Tab extends AccessTab>(tabs: Tab[]) => tabs.filter(canAccessTab),
  };
};
