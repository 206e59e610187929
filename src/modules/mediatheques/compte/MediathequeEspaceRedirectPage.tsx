/*
 * Redirects to the account's page of the space, encoding the id and adding `from=mediatheques` to
 * the address.
 */
import { redirect } from "@/core/navigation/routes/routeErrors";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";

const MediathequeEspaceRedirectPage = () => {
  const { id = "" } = useWorkspaceParams();
  return redirect(`/comptes/espaces/${encodeURIComponent(id)}?from=mediatheques`);
};

export default MediathequeEspaceRedirectPage;
