import type { EspacePermissionKey } from "../records/espacePermissionKeys";
import { useEntitlements } from "./contextEntitlements";
import { isPermissionGranted } from "./entitlementRules";

/**
 * What the member's role allows in the active workspace: `may("crm.create")`. The last answers stay while the workspace
 * is read again or can't be reached, so that a form with unsaved input isn't unmounted.
 */
export const useMay = () => {
  const { espacePermissions: permissions } = useEntitlements();
  return (permissionKey: EspacePermissionKey) =>
    permissions.length > 0 && isPermissionGranted({ permissions }, permissionKey);
};
