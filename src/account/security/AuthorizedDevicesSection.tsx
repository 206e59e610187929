/*
 * Lists the devices that hold an authorization for the account, by giving SessionList a loader,
 * columns and texts. The columns draw on describeDevice for readable names, and on the current
 * session id to tell the user's own device from the others.
 */
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { describeDevice } from "./device/describeDevice";
import type { SessionDevice, SessionDeviceStatus } from "./device/parseSessionDevices";
import { sessionDevicesApi } from "./device/sessionDevicesApi";
import { SessionList } from "./SessionList";
import { nameDevice, SessionTime, TwoLines } from "./sessionCells";

/**
 * Typed as a full record, so a status added to SessionDeviceStatus won't compile until it has a
 * label here.
 */
const deviceStatusLabel: Record<SessionDeviceStatus, string> = {
  active: "Actif maintenant",
  authorized: "Autorisé, hors ligne",
  expired: "Expiré",
  revoked: "Révoqué",
};

/**
 * A function and not a constant, since the device column has to know which session is the user's
 * own.
 */
const createColumns = (ownSessionId: string): FtTableColumn<SessionDevice>[] => [
  {
    key: "device",
    header: "Appareil",
    // The comparison is on the session id because two devices can have the same description.
    render: (device) => {
      const { name, detail } = describeDevice(device);
      return <TwoLines first={nameDevice(name, device.sessionId === ownSessionId)} second={detail} />;
    },
  },
  {
    key: "software",
    header: "Logiciel",
    isWide: true,
    render: (device) => {
      const { software, platform } = describeDevice(device);
      return <TwoLines first={software} second={platform} />;
    },
  },
  {
    key: "locale",
    header: "Contexte",
    isWide: true,
    render: (device) => {
      const { language, timeZone } = describeDevice(device);
      return <TwoLines first={language} second={timeZone} />;
    },
  },
  {
    key: "lastUsed",
    header: "Dernière activité connue",
    // A device with no recorded use shows its creation date, so the cell still has a time to give.
    render: ({ derniereUtilisationAt, dateCreation }) => <SessionTime at={derniereUtilisationAt ?? dateCreation} />,
  },
  {
    key: "status",
    header: "État réel",
    // Only an active device gets the good tone. An authorized one that is offline stays neutral,
    // like the expired and revoked ones.
    render: ({ status }) => (
      <StatusBadge tone={status === "active" ? "good" : "neutral"}>{deviceStatusLabel[status]}</StatusBadge>
    ),
  },
];

/**
 * Active and authorized devices count as open, while expired and revoked ones don't, as they have
 * no authorization left to withdraw.
 */
export const AuthorizedDevicesSection = ({ sessionId }: { sessionId: string }) => (
  <SessionList
    titre="Appareil"
    infos="Liste des appareils autorisés"
    loadingLabel="Chargement des appareils"
    empty={{
      titre: "Aucun appareil autorisé",
      text: "Aucune autorisation de session n’a été trouvée pour ce compte.",
    }}
    ownSessionId={sessionId}
    name="devices"
    load={sessionDevicesApi.list}
    columns={createColumns(sessionId)}
    isOpen={({ status }) => status === "active" || status === "authorized"}
    menuLabel="Actions de cet appareil autorisé"
    closedText="Aucune action"
  />
);
