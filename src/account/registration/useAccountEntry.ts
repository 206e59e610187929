/*
 * Reads the answer to an account creation and chooses the page that comes next. The invitation
 * token decides which parser applies, and both cases are brought to one shape, with a null membre
 * when nobody was invited.
 */
import { invitationAcceptancePath } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { parseRegistrationResult } from "@/core/records/account";
import { parseInvitationRegistration } from "@/core/records/espace";
import { leaveFor } from "../signIn/leaveFor";
import type { RegistrationDestination } from "./draft/useDraftStart";
import { registrationSummaryPath, sessionActivationFailedPath } from "./registrationPaths";

/** Leaves for the page that follows a new account, by the platform's answer to its creation. */
export const useAccountEntry = ({ invitationToken, redirect }: RegistrationDestination) => {
  const router = useWorkspaceRouter();

  return async (answer: unknown) => {
    const { registration, membre } =
      invitationToken === null
        ? { registration: parseRegistrationResult(answer), membre: null }
        : parseInvitationRegistration(answer);

    // The account exists all the same, so a draft left behind is only logged and the user goes on.
    if (registration.registrationDraftCleanupStatus === "deletionFailed") {
      const account = `Le compte ${membre ? "invité " : ""}${registration.utilisateurId}`;
      console.warn(`[registration] ${account} est créé, mais le brouillon d’inscription n’a pas pu être supprimé.`);
    }
    // Tested before the normal destinations, because without an active session the user has to
    // sign in first, invited or not.
    if (registration.sessionStatus === "activationFailed")
      return leaveFor(router, sessionActivationFailedPath(redirect));
    return leaveFor(router, membre ? invitationAcceptancePath(membre.espaceId) : registrationSummaryPath(redirect));
  };
};
