/*
 * Supplies the session list with its texts, its loader and its columns. The state of a session is
 * not read from the record but worked out from its revocation and expiration dates at render time,
 * and the same function feeds both the status badge and the choice of whether a row has a menu.
 */
import type { RefreshSessionEntry } from "@/core/records/account";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { describeUserAgent } from "./describeUserAgent";
import { SessionList } from "./SessionList";
import { securityApi } from "./securityApi";
import { nameDevice, SessionTime, TwoLines } from "./sessionCells";

type SessionEntryState = "active" | "expired" | "revoked";

/**
 * Revocation is tested first, so a session that was revoked and has since run out still reads as
 * revoked.
 */
const sessionEntryState = ({
  revokedAt,
  expiration,
}: Pick<RefreshSessionEntry, "revokedAt" | "expiration">): SessionEntryState => {
  if (revokedAt !== null) return "revoked";
  const end = Date.parse(expiration);
  // Without this check an unreadable date would pass for an expired one, as NaN compared with any
  // number is false.
  if (Number.isNaN(end)) throw new Error("La date d’expiration d’une session est invalide.");
  // The bound is strict: a session whose end equals the current millisecond is already expired.
  return end > Date.now() ? "active" : "expired";
};

const sessionStateLabel: Record<SessionEntryState, string> = {
  active: "Active",
  expired: "Expirée",
  revoked: "Révoquée",
};

/**
 * Takes the session in use because the device cell names that row differently.
 */
const createColumns = (ownSessionId: string): FtTableColumn<RefreshSessionEntry>[] => [
  {
    key: "device",
    header: "Appareil",
    render: ({ userAgent, sessionId }) => (
      <TwoLines
        first={nameDevice(describeUserAgent(userAgent), sessionId === ownSessionId)}
        second={
          <span title={userAgent} className="wrap-anywhere line-clamp-1">
            {userAgent}
          </span>
        }
      />
    ),
  },
  { key: "created", header: "Créée le", render: ({ dateCreation }) => <SessionTime at={dateCreation} /> },
  {
    key: "lastUsed",
    header: "Dernière utilisation",
    // A null date means that the session was never used since its creation, and gets words instead
    // of a time element.
    render: ({ derniereUtilisationAt: at }) => (at === null ? "Jamais utilisée" : <SessionTime at={at} />),
  },
  {
    key: "status",
    header: "Statut",
    render: (session) => {
      const state = sessionEntryState(session);
      return <StatusBadge tone={state === "active" ? "good" : "neutral"}>{sessionStateLabel[state]}</StatusBadge>;
    },
  },
];

export const SessionsSection = ({ sessionId }: { sessionId: string }) => (
  <SessionList
    titre="Sessions"
    infos="Consultez les appareils connus et révoquez toute session que vous ne reconnaissez pas."
    loadingLabel="Chargement des sessions"
    empty={{ titre: "Aucune session", text: "Aucune session n’a été retournée pour ce compte." }}
    ownSessionId={sessionId}
    name="sessions"
    load={securityApi.listSessions}
    columns={createColumns(sessionId)}
    isOpen={(session) => sessionEntryState(session) === "active"}
    menuLabel="Actions de cette session"
  />
);
