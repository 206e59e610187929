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

/** Stands in place of a page that failed, or whose code didn't arrive. */
export const PageFailure = ({ error, advice, action, onRetry, ...screen }: PageFailureProps) => {
  const isOffline = error instanceof PageCodeError;
  const texts = isOffline
    ? {
        code: "OFF",
        label: "Connexion interrompue",
        description: "Vérifiez votre connexion Internet, puis réessayez.",
        reference: "CONNEXION · HORS LIGNE",
      }
    : { code: 500, label: "Erreur de navigation", description: advice };
  return (
    <StatusScreen
      {...screen}
      {...texts}
      title="Cette page n’a pas pu être ouverte."
      role="alert"
      action={
        (!isOffline && action) || (
          <div className="flex flex-wrap justify-center gap-2">
            <Button look="main" icon={RefreshCw} onClick={onRetry}>
              Réessayer
            </Button>
            {isOffline && error.isRepeated && (
              <Button onClick={() => window.location.reload()}>Recharger la page</Button>
            )}
          </div>
        )
      }
    />
  );
};
