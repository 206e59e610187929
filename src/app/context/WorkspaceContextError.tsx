/*
 * Shows a full-page alert with the ways out of a failed session or workspace: try again, sign out
 * and, for a person who is shut out, go to their own workspaces. The screen keeps no state: the
 * status and the exclusion choose the texts, while the recovery object from useContextRecovery
 * supplies both actions and their progress. A click therefore changes the hook's state in the
 * caller, which renders this screen again.
 */
import { LogOut, RefreshCw } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { StatusScreen } from "@/ui/page/status/StatusScreen";
import type { ContextRecovery } from "./useContextRecovery";

/** Why the workspace isn’t open to the person: a link to it may reach anybody. */
const exclusions = {
  stranger:
    "Vous n’êtes pas membre de cet espace. Demandez à son propriétaire de vous inviter, ou ouvrez l’un de vos espaces.",
  suspended: "Votre accès à cet espace est suspendu. Adressez-vous à son propriétaire.",
};

type WorkspaceContextErrorProps = {
  /** The HTTP status of the failure, when the platform answered with one. */
  status: number | null;
  /**
   * Left out for a plain failure, which gets the general text and "Réessayer" as the main button.
   * When set, it selects its own text, adds the link to "/comptes/espaces" as the main choice, and
   * "Réessayer" loses the main look.
   */
  exclusion?: keyof typeof exclusions;
  recovery: ContextRecovery;
};

/** Stands in place of the page when the session or the workspace can't be loaded. */
export const WorkspaceContextError = ({ status, exclusion, recovery }: WorkspaceContextErrorProps) => {
  // While running names an action, its button is busy and both buttons are disabled, so a retry
  // and a sign-out can't overlap. The message is cleared when an action starts and set if it
  // throws.
  const { running, message, retry, leave } = recovery;
  // A status of 503 shows the code 503 and "ERREUR 503 · CONTEXTE ESPACE"; null, when no HTTP
  // answer came, shows "ERR" and a reference without a number.
  return (
    <main id="contenu">
      <StatusScreen
        code={status ?? "ERR"}
        label="Connexion à votre espace"
        title="Le contexte espace est indisponible."
        description={
          exclusion
            ? exclusions[exclusion]
            : "Nous n’avons pas pu ouvrir votre espace. Réessayez le chargement ou déconnectez-vous pour revenir à la page de connexion."
        }
        reference={status === null ? "ERREUR · CONTEXTE ESPACE" : `ERREUR ${status} · CONTEXTE ESPACE`}
        labelledBy="workspace-context-error-title"
        role="alert"
        action={
          <div className="workspace-context-error__action-content flex flex-col items-center gap-3">
            {message && (
              <p role="status" className="workspace-context-error__message text-danger">
                {message}
              </p>
            )}
            <div className="workspace-context-error__actions flex flex-wrap justify-center gap-2">
              {exclusion && (
                <CrossHostLink href="/comptes/espaces" className="btn-principal">
                  Mes espaces
                </CrossHostLink>
              )}
              <Button
                look={exclusion ? undefined : "main"}
                icon={RefreshCw}
                busy={running === "retry"}
                disabled={running !== null}
                className="not-found-home"
                onClick={retry}
              >
                {running === "retry" ? "Chargement…" : "Réessayer"}
              </Button>
              <Button
                icon={LogOut}
                busy={running === "leave"}
                disabled={running !== null}
                className="not-found-home workspace-context-error__exit"
                onClick={leave}
              >
                {running === "leave" ? "Déconnexion…" : "Se déconnecter"}
              </Button>
            </div>
          </div>
        }
      />
    </main>
  );
};
