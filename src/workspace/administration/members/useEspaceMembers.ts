/*
 * Reads the members only if the permissions grant it, and returns that right as mayRead, so that a
 * caller can tell a forbidden list from one that hasn't arrived.
 */
import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { useEspaceQuery } from "../useEspaceQuery";

/** The members of the workspace, for those who may know them. */
export const useEspaceMembers = () => {
  const { permissions } = useEspaceWorkspace();
  const mayRead = isPermissionGranted(permissions, "espace.members.read");
  const { data, ...reading } = useEspaceQuery("membres", espacesApi.listMembers, { enabled: mayRead });
  return { mayRead, members: data, ...reading };
};
