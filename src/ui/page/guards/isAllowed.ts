import type { SystemRole } from "@/core/records/account";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import type { AccessControlContextValue } from "@/core/workspace/contextAccessControl";

/** The access requirements of a part of a page. */
export type Requirements = {
  /** All of them. */
  requiredSystemRoles?: readonly SystemRole[];
  requiredEspacePermission?: EspacePermissionKey;
  /** A page that the person must be allowed to open. */
  href?: string;
};

export type Access = Pick<AccessControlContextValue, "utilisateur" | "canAccessHref" | "canAccessPermission">;

export const isAllowed = (
  { requiredSystemRoles, requiredEspacePermission, href }: Requirements,
  { utilisateur, canAccessHref, canAccessPermission }: Access,
) =>
  (!requiredSystemRoles ||
    (utilisateur !== null && requiredSystemRoles.every((role) => utilisateur.systemRoles.includes(role)))) &&
  (!requiredEspacePermission || canAccessPermission(requiredEspacePermission)) &&
  (!href || canAccessHref(href));
