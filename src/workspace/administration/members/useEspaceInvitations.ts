import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { useEspaceQuery } from "../useEspaceQuery";

/** The invitations that the workspace has sent, for those who may know of them. */
export const useEspaceInvitations = () => {
  const { permissions } = useEspaceWorkspace();
  const mayRead = isPermissionGranted(permissions, "espace.invitations.read");
  const { data, ...reading } = useEspaceQuery("invitations", espacesApi.listInvitations, { enabled: mayRead });
  return { mayRead, invitations: data, ...reading };
};
