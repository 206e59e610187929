import { RefreshCw } from "lucide-react";
import type { ReactNode } from "react";
import { PageCodeError } from "@/core/navigation/routes/routeErrors";
import { Button } from "@/ui/buttons/Button";
import { StatusScreen } from "./StatusScreen";

type PageFailureProps = {
  error: unknown;
  /** What the person can still do. */
  advice: string;
  /** Stands in place of "Réessayer" where trying again can't help. */
  action?: ReactNode;
  mode?: "fullscreen" | "module";
  labelledBy?: string;
  onRetry: () => void;
};

const offlineTexts = {
  code: "OFF",
  label: "Connexion interrompue",
  description: "Vérifiez votre connexion Internet, puis réessayez.",
  reference: "CONNEXION · HORS LIGNE",
};

/** An update renames the files of the pages, and older web views remember a failure: only a reload helps then. */
const outdatedTexts = {
  code: "ERR",
  label: "Page à recharger",
  description: "Brevantil a peut-être été mis à jour depuis son ouverture. Rechargez la page pour continuer.",
  reference: "ERREUR · PAGE À RECHARGER",
};

/** Stands in place of a page that failed, or whose code didn't arrive. */
export const PageFailure = ({ error, advice, action, onRetry, ...screen }: PageFailureProps) => {
  const isCodeMissing = error instanceof PageCodeError;
  const isOutdated = isCodeMissing && navigator.onLine;
  const missingTexts = isOutdated ? outdatedTexts : offlineTexts;
  return (
    <StatusScreen
      {...screen}
      {...(isCodeMissing ? missingTexts : { code: 500, label: "Erreur de navigation", description: advice })}
      title="Cette page n’a pas pu être ouverte."
      role="alert"
      action={
        (!isCodeMissing && action) || (
          <div className="flex flex-wrap justify-center gap-2">
            {isOutdated && (
              <Button look="main" onClick={() => window.location.reload()}>
                Recharger la page
              </Button>
            )}
            <Button look={isOutdated ? "plain" : "main"} icon={RefreshCw} onClick={onRetry}>
              Réessayer
            </Button>
          </div>
        )
      }
    />
  );
};
