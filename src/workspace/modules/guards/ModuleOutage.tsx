/*
 * Covers a module whose service doesn't answer, with texts chosen by the kind of outage. Two ways
 * of probing run side by side: `useProbes` asks in the background on a timer and when a connection
 * returns, and the button asks at once. Only the button's answer is read here, to refresh the
 * route and the queries.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useContext, useEffect, useState } from "react";
import { type ModuleAvailability, probeModuleAvailability } from "@/core/api/moduleAvailability";
import { useRouter } from "@/core/navigation/routerHooks";
import { SocketContext } from "@/core/realtime/contextSocket";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { Button } from "@/ui/buttons/Button";
import { useIsContentHidden } from "@/ui/modal/HideableContent";
import { StatusScreen } from "@/ui/page/status/StatusScreen";

type OutageKind = ModuleAvailability["kind"];

const textsOf = (kind: OutageKind, titre: string) =>
  ({
    maintenance: {
      label: "Maintenance du module",
      title: `${titre} est temporairement en maintenance.`,
      description:
        "Le service sera de nouveau accessible dès la fin de l’intervention. Réessayez dans quelques instants.",
    },
    network: {
      label: "Connexion interrompue",
      title: `Connexion à ${titre} impossible.`,
      description: "Vérifiez votre connexion puis réessayez. Les informations déjà saisies restent conservées.",
    },
    unavailable: {
      label: "Service temporairement indisponible",
      title: `${titre} ne répond pas pour le moment.`,
      description: "Le service rencontre un problème technique. Réessayez dans quelques instants.",
    },
  })[kind];

const probeEveryMs = 5000;

/** Finds the end of the outage by itself, since the covered pages may request nothing. */
const useProbes = (moduleKey: ModuleKey) => {
  const socket = useContext(SocketContext)?.socket;
  const isHidden = useIsContentHidden();
  useEffect(() => {
    // Hidden content sends no probes. `isHidden` is a dependency, so the timer and the listeners
    // return when the screen is shown again.
    if (isHidden) return;
    const probe = () => probeModuleAvailability(moduleKey);
    // Keeps slow probes from piling up. If one starts at 5 s and takes 12 s, the ticks at 10 s and
    // 15 s are skipped and the next probe starts at 20 s.
    let isWaiting = false;
    const probeInTurn = async () => {
      if (isWaiting) return;
      isWaiting = true;
      await probe();
      isWaiting = false;
    };
    const timer = setInterval(probeInTurn, probeEveryMs);
    // A restored connection is worth an immediate probe, so these two events neither wait for the
    // timer nor heed `isWaiting`.
    window.addEventListener("online", probe);
    socket?.on("connect", probe);
    return () => {
      clearInterval(timer);
      window.removeEventListener("online", probe);
      socket?.off("connect", probe);
    };
  }, [moduleKey, socket, isHidden]);
};

type ModuleOutageProps = { moduleKey: ModuleKey; titre: string; kind: OutageKind };

/** The outage screen of a module, with its retry. */
export const ModuleOutage = ({ moduleKey, titre, kind }: ModuleOutageProps) => {
  const router = useRouter();
  const queryClient = useQueryClient();
  const [isProbing, setIsProbing] = useState(false);
  useProbes(moduleKey);

  const retry = async () => {
    setIsProbing(true);
    const isAvailable = await probeModuleAvailability(moduleKey);
    setIsProbing(false);
    // While the outage lasts, the screen stays and the button can be used again.
    if (!isAvailable) return;
    // A pane’s own refresh would remount its page and lose what was typed.
    router.refresh();
    // Called without a filter, this marks every cached query as stale and refetches those in use,
    // as data read before or during the outage may be outdated or failed.
    queryClient.invalidateQueries();
  };

  return (
    <StatusScreen
      mode="module"
      code={503}
      {...textsOf(kind, titre)}
      reference={`${moduleKey.toUpperCase()} • ${kind}`}
      labelledBy={`${moduleKey}-service-unavailable-title`}
      role="alert"
      action={
        <Button look="main" busy={isProbing} onClick={retry}>
          {isProbing ? "Vérification…" : "Réessayer"}
        </Button>
      }
    />
  );
};
