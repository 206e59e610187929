/*
 * Shows a loader while the connection is being checked, and an alert with a retry button once it
 * has failed. The state picks the texts, and the retry itself belongs to the caller.
 */
import { RefreshCw } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusScreen } from "@/ui/page/status/StatusScreen";
import type { ConnectivityState } from "./useConnectivity";

/**
 * The keys are the states left once "online" and "checking" are set aside, and each entry is
 * spread into StatusScreen as its props.
 */
const failures = {
  offline: {
    code: "OFF",
    label: "Connexion interrompue",
    title: "Vous êtes hors connexion",
    description: "Vérifiez votre connexion Internet pour continuer à utiliser Brevantil.",
    reference: "CONNEXION · HORS LIGNE",
  },
  unavailable: {
    code: 503,
    label: "Connexion au service",
    title: "Service temporairement indisponible",
    description: "Impossible de joindre Brevantil pour le moment. Vérifiez votre connexion ou réessayez plus tard.",
    reference: "ERREUR 503 · SERVICE",
  },
};

type ConnectivityScreenProps = { connectivity: Exclude<ConnectivityState, "online">; onRetry: () => void };

/** Shown until the platform has answered. */
export const ConnectivityScreen = ({ connectivity, onRetry }: ConnectivityScreenProps) => {
  // This return also narrows the type: after it, connectivity can only be a key of failures, which
  // the lookup below needs.
  if (connectivity === "checking") return <LoadingBubble label="Vérification de la connexion" />;
  return (
    <StatusScreen
      {...failures[connectivity]}
      labelledBy="android-connectivity-title"
      role="alert"
      action={
        <Button look="main" icon={RefreshCw} className="not-found-home" onClick={onRetry}>
          Réessayer
        </Button>
      }
    />
  );
};
