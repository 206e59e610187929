/*
 * Shows a banner for each of the two lists, members and invitations, whose reading gave an error,
 * and nothing for the other. The retry of a banner reloads its own list only.
 */
import { ErrorPage } from "@/routing/status/ErrorPage";
import { useEspaceInvitations } from "./useEspaceInvitations";
import { useEspaceMembers } from "./useEspaceMembers";

/** Stands over the lists that could not be read. */
export const UnavailableMembers = () => {
  const members = useEspaceMembers();
  const invitations = useEspaceInvitations();
  return [
    { title: "Membres indisponibles", ...members },
    { title: "Invitations indisponibles", ...invitations },
  ].map(
    ({ title, error, reload }) =>
      error && <ErrorPage key={title} mode="banner" title={title} error={new Error(error)} onRetry={() => reload()} />,
  );
};
