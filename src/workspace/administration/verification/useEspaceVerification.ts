import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { useEspaceQuery } from "../useEspaceQuery";

/** The latest request to have the workspace verified, null where there is none, and what the person may do about it. */
export const useEspaceVerification = () => {
  const { permissions } = useEspaceWorkspace();
  const mayRead = isPermissionGranted(permissions, "espace.verification.read");
  const mayManage = isPermissionGranted(permissions, "espace.verification.manage");
  const { data, error, reload } = useEspaceQuery("verification", espacesApi.getVerification, { enabled: mayRead });
  return { mayRead, mayManage, verification: data, error, reload };
};
