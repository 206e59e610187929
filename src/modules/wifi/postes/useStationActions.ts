/*
 * Gathers what can be asked of the Windows stations of one site into a single hook: configure,
 * stop a session, remove a station. Each goes through `useAction`, which is given a confirmation,
 * a shared failure handler and, for the last two, the query keys to invalidate. Configuration
 * commands take a longer path: they are sent through a tracker that also receives the live result
 * events. The caller gets the three run functions and one merged busy flag.
 */
import { useState } from "react";
import { useAction } from "@/ui/data/useAction";
import type { ConfirmOptions } from "@/ui/modal/ConfirmDialog";
import { showToast } from "@/ui/toasts/showToast";
import { useWifiEvent } from "../live/useWifiEvent";
import type { WifiStationAction } from "../records/station";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";
import { createCommandTracker } from "./createCommandTracker";

const changePublicAccount: ConfirmOptions = {
  title: "Modifier la session Windows du compte public ?",
  text: "Cette action modifie sa configuration.",
  confirmButtonText: "Continuer",
};

/**
 * The `Record` type makes the compiler demand an entry for each station action, so a new action
 * can't be added without deciding on its dialog. `null` is that decision for an action with no
 * dialog text.
 */
const confirmations: Record<WifiStationAction, ConfirmOptions | null> = {
  "kiosk.configure": changePublicAccount,
  "autologon.enable": changePublicAccount,
  "children.enable": null,
  "updates.install": {
    title: "Vérifier et installer la mise à jour WiFi ?",
    text: "Le poste téléchargera le dernier installateur publié, vérifiera son intégrité et le lancera si une version plus récente est disponible. Le service et l’interface peuvent redémarrer.",
    confirmButtonText: "Vérifier la mise à jour",
  },
};

export type StationActions = ReturnType<typeof useStationActions>;

/** What a station’s card can ask for, one thing at a time. */
export const useStationActions = (siteId: number) => {
  // The lazy initializer keeps one tracker for the life of the component. The tracker that sends a
  // command must be the one that receives its result, and one built directly in the body would be
  // replaced at each render.
  const [commands] = useState(() => createCommandTracker((text) => void showToast("info", text)));
  // The payload holds a `commandId` and `applied` but no site, so a result can only be matched to
  // its command by that id.
  useWifiEvent("wifi:station:result", commands.receive);
  const failure = wifiWriteFailure();

  // `confirm` receives the same arguments as the action itself: the station is ignored and the
  // action picks the dialog, so `kiosk.configure` and `autologon.enable` show the same text.
  const configure = useAction(
    (stationId: string, action: WifiStationAction) =>
      commands.send(action, () => wifiApi.configureWindowsStation(siteId, stationId, action)),
    { confirm: (_stationId, action) => confirmations[action], failure },
  );
  // The invalidated key ends with `siteId`, so the session lists of other sites are left alone.
  const stop = useAction((stationId: string) => wifiApi.stopWindowsSession(siteId, stationId), {
    confirm: () => ({ title: "Terminer la session Windows de ce poste ?", confirmButtonText: "Terminer la session" }),
    onSuccess: () => void showToast("info", "Verrouillage demandé au poste Windows."),
    failure,
    invalidates: [["wifi", "windowsSessions", siteId]],
  });
  const remove = useAction((stationId: string) => wifiApi.removeWindowsStation(siteId, stationId), {
    confirm: () => ({
      title: "Révoquer l’association de cet ordinateur à Brevantil ?",
      confirmButtonText: "Révoquer le poste",
      danger: true,
    }),
    failure,
    invalidates: [["wifi", "stations", siteId]],
  });

  // Busy covers the whole hook, not one station: while a stop is pending for one station, `isBusy`
  // is also true for any other station served by the same call.
  return {
    configure: configure.run,
    stop: stop.run,
    remove: remove.run,
    isBusy: configure.isPending || stop.isPending || remove.isPending,
  };
};
