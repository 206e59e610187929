/*
 * Lets the invited person accept or refuse a pending invitation, or sends them to sign in or
 * register first. Both answers go through `useAction`, then write the new status into the cached
 * invitation, which swaps the buttons for a sentence about the outcome. Accepting also refreshes
 * the person's workspaces and moves on to the acceptance page. The two actions share their error
 * options and clear each other's error.
 */
import { useQueryClient } from "@tanstack/react-query";
import { Check, CircleCheck } from "lucide-react";
import {
  invitationAcceptancePath,
  pushApplicationRoute,
  replaceApplicationRoute,
} from "@/core/navigation/applicationNavigation";
import { useIsMounted } from "@/core/navigation/leaving/useIsMounted";
import { useRouter } from "@/core/navigation/routerHooks";
import { isLostAnswer } from "@/core/records/apiErrors";
import type { EspaceInvitation } from "@/core/records/espace";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { lostAnswerMessage, useAction } from "@/ui/data/useAction";
import { invitationStatusLabel } from "@/workspace/administration/espaceLabels";
import { invitationPath, registrationBasePath, signInPath } from "../registration/registrationPaths";
import { RetrySessionButton } from "../signIn/RetrySessionButton";
import { invitationErrorText } from "./invitationErrorText";
import { invitationsApi } from "./invitationsApi";
import { invitationQueryKey } from "./useInvitation";

type InvitationAnswerProps = { token: string; invitation: EspaceInvitation };

/** What the invited person can do, signed in or not. */
export const InvitationAnswer = ({ token, invitation }: InvitationAnswerProps) => {
  const router = useRouter();
  const queryClient = useQueryClient();
  const { authStatus, utilisateur } = useAuth();
  const { refreshEspaces } = useEspaceActive();
  const { email, nomEspace, status, accountExists } = invitation;
  const queryKey = invitationQueryKey(token);
  const isMounted = useIsMounted();

  // Puts the answer into the cache without asking the server again. It must run only after the
  // request has succeeded.
  const keepStatus = async (answered: EspaceInvitation["status"]) => {
    // An earlier read that is still under way knows nothing of the answer.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, { ...invitation, status: answered });
  };
  // A lost answer leaves open whether the server recorded the decision, so the message differs
  // from that of a plain error and the invitation is read again to find out.
  const errorOptions = {
    failure: (error: unknown) => (isLostAnswer(error) ? lostAnswerMessage : invitationErrorText(error)),
    inlineError: true,
    reloadsIfLost: [queryKey],
  };

  const accept = useAction(async (sessionEmail: string): Promise<void> => {
    // `reject` is declared further down, which works because this body runs only after a press,
    // when the render has finished.
    reject.clearError();
    // Stops before any request when the session belongs to another address, so the invitation
    // stays pending. The thrown text reaches the person as the action's error.
    if (sessionEmail !== email)
      throw new Error(`Cette invitation est destinée à ${email}. La session active utilise ${sessionEmail}.`);
    // From here on the membership exists. That is why a failed refresh of the workspaces below is
    // swallowed: it must not appear as a failed acceptance.
    const { espaceId } = await invitationsApi.accept(token);
    await keepStatus("accepted");
    // The next page looks for the workspace among the person's own, and can ask for them again.
    await refreshEspaces().catch(() => {});
    // The person may have left during the awaits, and must not be pulled away from where they
    // went. Replacing the route means that Back doesn't lead to the answered invitation.
    if (isMounted()) replaceApplicationRoute(router, invitationAcceptancePath(espaceId));
  }, errorOptions);
  const reject = useAction(
    async (): Promise<void> => {
      // `accept.error` is shown ahead of `reject.error`, so an old one left in place would hide
      // what goes wrong with the refusal.
      accept.clearError();
      await invitationsApi.reject(token);
      await keepStatus("rejected");
    },
    {
      ...errorOptions,
      confirm: () => ({
        title: "Refuser cette invitation ?",
        text: `Vous ne rejoindrez pas ${nomEspace}. Cette décision est définitive pour cette invitation.`,
        confirmButtonText: "Confirmer le refus",
        danger: true,
      }),
    },
  );
  // Either request blocks all the buttons, so an acceptance and a refusal can't be sent side by
  // side.
  const busy = accept.isPending || reject.isPending;
  const error = accept.error ?? reject.error;

  // Reached after an answer given here, through the cached status, and also when the invitation
  // was already settled on opening.
  if (status !== "pending")
    return (
      <p className="flex items-center justify-center gap-2 text-center">
        <CircleCheck size={20} strokeWidth={1.75} aria-hidden className="shrink-0 text-accent" />
        Cette invitation est maintenant {invitationStatusLabel(status).toLowerCase()}.
      </p>
    );
  return (
    <div className="flex flex-col gap-2">
      {authStatus === "networkError" && (
        <div role="alert" className="mb-2 flex flex-col gap-2 text-center">
          <p>L’invitation est valide, mais votre état de connexion n’a pas pu être vérifié.</p>
          <RetrySessionButton />
        </div>
      )}
      {error && (
        <p role="alert" className="mb-2 text-danger">
          {error}
        </p>
      )}
      {utilisateur ? (
        <Button
          look="main"
          icon={Check}
          busy={accept.isPending}
          disabled={busy}
          onClick={() => accept.run(utilisateur.email)}
        >
          {accept.isPending ? "Acceptation…" : "Accepter"}
        </Button>
      ) : (
        <Button
          look="main"
          icon={Check}
          disabled={busy || authStatus !== "anonymous"}
          onClick={() =>
            pushApplicationRoute(
              router,
              accountExists ? signInPath(invitationPath(token)) : registrationBasePath(token, null),
            )
          }
        >
          {accountExists ? "Se connecter pour accepter" : "Créer un compte et accepter"}
        </Button>
      )}
      <Button look="quiet" disabled={busy} onClick={() => reject.run()}>
        Refuser
      </Button>
    </div>
  );
};
