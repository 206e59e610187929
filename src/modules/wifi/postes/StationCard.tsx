/*
 * Shows one Windows station as a card, with its current session and the commands that the user may
 * send. Rights decide which buttons and menu items exist, while the connection, the session and a
 * running action decide whether they are enabled. The card keeps no state of its own: clicks go to
 * the shared station actions, or to the parent for starting a session.
 */
import { Monitor } from "lucide-react";
import { askManager } from "@/core/values/askManager";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { formatDate, formatDateTime } from "@/ui/format";
import { MenuModal, type MenuModalItem } from "@/ui/menu/MenuModal";
import type { WifiStation, WifiStationAction, WifiWindowsSession } from "../records/station";
import type { StationActions } from "./useStationActions";

type StationCardProps = {
  station: WifiStation;
  /** Its current session. */
  session: WifiWindowsSession | undefined;
  /**
   * Whether the site has a tariff to offer; without one no session can be started.
   */
  hasTariff: boolean;
  actions: StationActions;
  onStart: () => void;
};

/**
 * Pairs of action and menu text, shown in this order.
 */
const menuCommands: [WifiStationAction, string][] = [
  ["updates.install", "Vérifier et installer la mise à jour"],
  ["children.enable", "Protection enfants"],
  ["autologon.enable", "Activer l’ouverture de session automatique"],
];

/**
 * A session takes precedence over the connection, so a disconnected station with an active session
 * still reads "Session en cours". That text is also the fallback for a status other than pending
 * or revoking, so the caller must pass only a current session.
 */
const statusOf = ({ connected }: WifiStation, session: WifiWindowsSession | undefined) => {
  if (!session) return connected ? "Connecté" : "Déconnecté";
  if (session.status === "pending") return "Ouverture en attente";
  return session.status === "revoking" ? "Verrouillage en attente" : "Session en cours";
};

export const StationCard = ({ station, session, hasTariff, actions, onStart }: StationCardProps) => {
  const { stationId, label, connected, createdAt } = station;
  const timeZone = useTimeZone();
  const may = useMay();
  // Without this right the configuration commands and the second button are absent, and a station
  // in session gets a field with askManager instead.
  const mayManage = may("wifi.settings.manage");
  // Commands to the station need its connection, and wait until the running action is over.
  const isOff = !connected || actions.isBusy;

  // A pending session blocks a new one as much as an active one does.
  const start = { label: "Démarrer une session", disabled: isOff || Boolean(session) || !hasTariff, onClick: onStart };
  // One button with two roles: it ends the session when there is one, and otherwise configures the
  // kiosk. It is disabled while a session is being revoked, since its end is already requested.
  const manage = {
    label: session ? "Terminer la session" : "Configurer le kiosque",
    disabled: isOff || session?.status === "revoking",
    onClick: () => (session ? actions.stop(stationId) : actions.configure(stationId, "kiosk.configure")),
  };
  const items: MenuModalItem[] = (mayManage ? menuCommands : []).map(([action, text]) => ({
    key: action,
    label: text,
    disabled: isOff,
    onClick: () => actions.configure(stationId, action),
  }));
  // Removal depends only on a running action, not on isOff, so a disconnected station can still be
  // revoked.
  if (may("wifi.delete")) {
    items.push({
      key: "remove",
      label: "Révoquer le poste",
      danger: true,
      disabled: actions.isBusy,
      onClick: () => actions.remove(stationId),
    });
  }

  return (
    <CardAccueil
      media={<Monitor size={48} strokeWidth={1.25} aria-hidden className={connected ? "text-accent" : "text-muted"} />}
      eyebrow="Ordinateur Windows"
      title={label}
      statusLabel={statusOf(station, session)}
      statusTone={connected ? (session ? "info" : "good") : "neutral"}
      fields={[
        { label: "Tarif", value: session?.planName ?? "Aucun tarif en cours", isBlank: !session },
        {
          label: "Fin prévue",
          value: session ? formatDateTime(session.expiresAt, { timeZone }) : "Aucune session",
          isBlank: !session,
        },
        { label: "Associé le", value: formatDate(createdAt, { timeZone }) },
        ...(session && !mayManage ? [{ label: "Terminer la session", value: askManager }] : []),
      ]}
      primaryAction={may("wifi.create") ? start : undefined}
      secondaryAction={mayManage ? manage : undefined}
      menu={
        items.length > 0 && (
          <MenuModal placement="bottom-right" ariaLabel={`Actions sur le poste ${label}`} items={items} />
        )
      }
    />
  );
};
