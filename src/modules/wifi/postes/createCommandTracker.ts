/*
 * Turns a command sent to a station, and the result that arrives separately, into short texts for
 * the user. Sending remembers the command's id once the request is answered, and receiving
 * compares each result with it. Both functions share that state, so they must come from the same
 * tracker.
 */
import type { WifiEventPayloads } from "../records/events";
import type { WifiStationAction } from "../records/station";

type CommandResult = WifiEventPayloads["wifi:station:result"];

const updateTexts = {
  sent: "Vérification de la dernière version publiée demandée au poste Windows.",
  applied: "Vérification terminée. Toute mise à jour plus récente a été vérifiée puis lancée sur le poste.",
  refused: "La vérification ou l’installation de la mise à jour a échoué. Consultez les journaux du poste Windows.",
};
const configurationTexts = {
  sent: "Commande envoyée au service Windows. Son résultat sera communiqué ici.",
  applied: "La configuration a été appliquée sur le poste.",
  refused: "Le service Windows a refusé la configuration. Vérifiez les protections du poste.",
};
const textsOf = (action: WifiStationAction) => (action === "updates.install" ? updateTexts : configurationTexts);

/** Follows the last command sent to a station, and reports its result. */
export const createCommandTracker = (report: (text: string) => void) => {
  // Holds one command at most: a newer one replaces it, and the older one's result is then
  // ignored.
  let pending: { commandId: string; action: WifiStationAction } | null = null;
  /** The results seen while a request runs: its own may overtake its answer. */
  let early: CommandResult[] | null = null;

  const receive = (result: CommandResult) => {
    // Kept before the comparison, because the id of a command still being requested is not known
    // yet.
    early?.push(result);
    if (pending?.commandId !== result.commandId) return;
    report(textsOf(pending.action)[result.applied ? "applied" : "refused"]);
    pending = null;
  };

  // When the request fails, the error reaches the caller, nothing is reported and the previous
  // command stays pending.
  const send = async (action: WifiStationAction, request: () => Promise<{ commandId: string }>) => {
    early = [];
    try {
      const { commandId } = await request();
      pending = { commandId, action };
      // A result that came first is reported at once, in place of the "sent" text.
      const result = early.find((seen) => seen.commandId === commandId);
      if (result) receive(result);
      else report(textsOf(action).sent);
    } finally {
      early = null;
    }
  };

  return { send, receive };
};
