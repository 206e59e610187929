/*
 * Shows the menu of actions on one router, filtered by the user's rights and the router's state.
 * Opening the router and resuming its provisioning navigate, and configuration is handed to the
 * parent through `onConfigure`. The other items send a command through one shared action, which
 * looks up its confirmation and its API call by the same key, then invalidates the site's routers.
 */
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { useAction } from "@/ui/data/useAction";
import { MenuModal } from "@/ui/menu/MenuModal";
import type { ConfirmOptions } from "@/ui/modal/ConfirmDialog";
import type { WifiDevice } from "../records/device";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";

/**
 * The functions are taken off `wifiApi` and called from this object, so they can't count on `this`
 * being `wifiApi`. Each is called with the site's id, then the router's.
 */
const commands = {
  restart: wifiApi.restartDevice,
  test: wifiApi.testDevice,
  discover: wifiApi.discoverDevice,
  synchronize: wifiApi.synchronizeDevice,
  disable: wifiApi.disableDevice,
  delete: wifiApi.deleteDevice,
};
type Command = keyof typeof commands;

/**
 * Shared by the two confirmations that put an end to the router's tickets.
 */
const endOfTickets = "Ses tickets ne donneront plus accès au Wi‑Fi, même ceux déjà vendus.";

/**
 * A command without an entry here, such as `test` or `discover`, is sent without a question.
 */
const confirmations: Partial<Record<Command, ConfirmOptions>> = {
  restart: { title: "Redémarrer ce routeur maintenant ?", confirmButtonText: "Redémarrer" },
  disable: {
    title: "Désactiver ce routeur ?",
    text: `${endOfTickets} Pour le remettre en service, il faudra le supprimer, puis l’installer de nouveau et générer d’autres tickets.`,
    confirmButtonText: "Désactiver le routeur",
    danger: true,
  },
  delete: {
    title: "Supprimer ce routeur ?",
    text: `${endOfTickets} S’il a déjà été provisionné, Brevantil supprimera aussi ses configurations du routeur réel, qui devra être joignable. Un routeur pas encore provisionné peut être supprimé directement.`,
    confirmButtonText: "Supprimer le routeur",
    danger: true,
  },
};

type DeviceMenuProps = { siteId: number; device: WifiDevice; onConfigure: () => void };

export const DeviceMenu = ({ siteId, device, onConfigure }: DeviceMenuProps) => {
  const { deviceId, name, lifecycleStatus, operation } = device;
  const router = useWorkspaceRouter();
  const may = useMay();
  const mayManage = may("wifi.settings.manage");
  // No success message: the operation’s events tell how it goes.
  const send = useAction(async (command: Command) => commands[command](siteId, deviceId), {
    keyOf: (command) => command,
    confirm: (command) => confirmations[command] ?? null,
    failure: wifiWriteFailure(),
    invalidates: [["wifi", "devices", siteId]],
  });

  const path = `/espace/wifi/sites/${siteId}/devices`;
  const isBusy = Boolean(operation);
  // Blocks testing, discovery and synchronisation unless the router is active and has no operation
  // under way. Configuration waits only for the operation to end, so it stays open to a router
  // that isn't active.
  const cannotOperate = isBusy || lifecycleStatus !== "active";
  // The key is both the menu entry's and the command's, so it must exist in `commands`. Callers
  // spread the result to add `disabled` or `danger`.
  const item = (key: Command, label: string) => ({ key, label, onClick: () => send.run(key) });
  return (
    <MenuModal
      placement="bottom-right"
      ariaLabel={`Actions sur le routeur ${name}`}
      items={[
        { key: "open", label: "Voir le routeur", onClick: () => router.push(`${path}/${deviceId}`) },
        mayManage && {
          key: "resume-provisioning",
          label: "Continuer l’approvisionnement",
          disabled: lifecycleStatus !== "provisioning",
          // The router's id goes in the query, so that the page for new routers can tell which one
          // to continue.
          onClick: () => router.push(`${path}/new?deviceId=${deviceId}`),
        },
        mayManage && { key: "configuration", label: "Configuration", disabled: isBusy, onClick: onConfigure },
        mayManage && item("restart", "Redémarrer"),
        mayManage && { ...item("test", "Tester l’accès"), disabled: cannotOperate },
        { ...item("discover", "Relancer la découverte"), disabled: cannotOperate },
        mayManage && { ...item("synchronize", "Forcer la synchronisation"), disabled: cannotOperate },
        mayManage && { ...item("disable", "Désactiver"), danger: true },
        may("wifi.delete") && { ...item("delete", "Supprimer le routeur"), danger: true },
      ].filter((entry) => entry !== false)}
    />
  );
};
