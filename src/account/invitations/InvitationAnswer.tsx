import { useQueryClient } from "@tanstack/react-query";
import { Check, CircleCheck } from "lucide-react";
import {
  invitationAcceptancePath,
  pushApplicationRoute,
  replaceApplicationRoute,
} from "@/core/navigation/applicationNavigation";
import { useRouter } from "@/core/navigation/routerHooks";
import type { EspaceInvitation } from "@/core/records/espace";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { confirmWithDialog } from "@/ui/modal/confirmWithDialog";
import { invitationStatusLabel } from "@/workspace/administration/espaceLabels";
import { invitationPath, registrationBasePath, signInPath } from "../registration/registrationPaths";
import { RetrySessionButton } from "../signIn/RetrySessionButton";
import { useAttempt } from "../signIn/useAttempt";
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
  const { busy, error, setError, attempt } = useAttempt(invitationErrorText);
  const { email, nomEspace, status, accountExists } = invitation;

  const keepStatus = async (answered: EspaceInvitation["status"]) => {
    const queryKey = invitationQueryKey(token);
    // An earlier reading that is still under way knows nothing of the answer.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, { ...invitation, status: answered });
  };

  const accept = (sessionEmail: string) => {
    if (sessionEmail !== email)
      return setError(`Cette invitation est destinée à ${email}. La session active utilise ${sessionEmail}.`);
    attempt(async () => {
      const { espaceId } = await invitationsApi.accept(token);
      await keepStatus("accepted");
      // The next page looks for the workspace among the person's own, and can ask for them again.
      await refreshEspaces().catch(() => {});
      replaceApplicationRoute(router, invitationAcceptancePath(espaceId));
    });
  };
  const reject = async () => {
    const isConfirmed = await confirmWithDialog({
      title: "Refuser cette invitation ?",
      text: `Vous ne rejoindrez pas ${nomEspace}. Cette décision est définitive pour cette invitation.`,
      confirmButtonText: "Confirmer le refus",
    });
    if (!isConfirmed) return;
    attempt(async () => {
      await invitationsApi.reject(token);
      await keepStatus("rejected");
    });
  };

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
        <Button look="main" icon={Check} busy={busy} onClick={() => accept(utilisateur.email)}>
          {busy ? "Acceptation…" : "Accepter"}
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
      <Button look="quiet" disabled={busy} onClick={reject}>
        Refuser
      </Button>
    </div>
  );
};
