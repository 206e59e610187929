/*
 * Loads a list of sessions or devices, shows it as a table with the caller's columns, and adds a
 * last column from which a row can be revoked. Callers decide what a row looks like and whether it
 * is still open; the loading, the revocation and its messages are handled here. Revoking the
 * session in use takes a different path from the others: it ends by returning to sign-in.
 */
import { Shield, ShieldX } from "lucide-react";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { MenuModal } from "@/ui/menu/MenuModal";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { securityApi, securityQueryKey } from "./securityApi";
import { useReturnToSignIn } from "./useReturnToSignIn";

/**
 * Rows carry two identifiers: refreshSessionId is the row key and what gets revoked, while
 * sessionId is compared with ownSessionId to find the row in use.
 */
type SessionListProps<Session> = {
  titre: string;
  infos: string;
  loadingLabel: string;
  empty: { titre: string; text: string };
  /** The session in use. */
  ownSessionId: string;
  /** The last part of the query key. */
  name: "sessions" | "devices";
  load: () => Promise<Session[]>;
  columns: readonly FtTableColumn<Session>[];
  /**
   * Decides between the menu and closedText, so a row for which it returns false cannot be revoked
   * from here.
   */
  isOpen: (session: Session) => boolean;
  menuLabel: string;
  /** Stands where a session that is over has no menu. */
  closedText?: string;
};

/** The places where the account is or was open, and a way to close it there. */
export const SessionList = <Session extends { refreshSessionId: string; sessionId: string }>({
  titre,
  infos,
  loadingLabel,
  empty,
  ownSessionId,
  name,
  load,
  columns,
  isOpen,
  menuLabel,
  closedText,
}: SessionListProps<Session>) => {
  // The key holds both the session and the list's name, so the two lists do not share a cache
  // entry.
  const sessions = useLiveQuery(securityQueryKey(ownSessionId, name), load);
  const returnToSignIn = useReturnToSignIn();
  // Both lists are invalidated whichever one started the revocation, because the same session can
  // appear in each.
  const revoke = useAction(
    async ({ refreshSessionId, sessionId }: Session) => {
      await securityApi.revokeSession(refreshSessionId);
      // Runs after the revocation has succeeded; if that call rejects, the user stays on the page
      // and the failure text applies.
      if (sessionId === ownSessionId) await returnToSignIn();
    },
    {
      // The message is for the other sessions; for the one in use it is null, as the user is being
      // led away from the list.
      success: (_result, { sessionId }) => (sessionId === ownSessionId ? null : "La session a été révoquée."),
      failure: "La session n’a pas pu être révoquée.",
      invalidates: [securityQueryKey(ownSessionId, "sessions"), securityQueryKey(ownSessionId, "devices")],
    },
  );

  // One action serves all rows, so while a revocation is pending every menu's entry is disabled,
  // not just that of the row clicked.
  const actions: FtTableColumn<Session> = {
    key: "actions",
    header: "Actions",
    render: (session) =>
      isOpen(session) ? (
        <RevocationMenu
          isOwnDevice={session.sessionId === ownSessionId}
          ariaLabel={menuLabel}
          disabled={revoke.isPending}
          onRevoke={() => revoke.run(session)}
        />
      ) : (
        <span className="whitespace-normal px-2 text-muted text-sm">{closedText}</span>
      ),
  };
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader titre={titre} infos={infos} />
      <QueryView
        query={sessions}
        loading={loadingLabel}
        skeleton={<ListSkeleton rows={2} />}
        empty={<EmptyState icon={Shield} {...empty} />}
      >
        {(rows) => (
          <FtTable rows={rows} columns={[...columns, actions]} getRowKey={({ refreshSessionId }) => refreshSessionId} />
        )}
      </QueryView>
    </section>
  );
};

type RevocationMenuProps = { isOwnDevice: boolean; ariaLabel: string; disabled: boolean; onRevoke: () => void };

/**
 * For the device in use, the fixed label replaces the caller's ariaLabel, and the entry speaks of
 * signing out instead of revoking.
 */
const RevocationMenu = ({ isOwnDevice, ariaLabel, disabled, onRevoke }: RevocationMenuProps) => (
  <MenuModal
    placement="bottom-right"
    ariaLabel={isOwnDevice ? "Actions de cet appareil" : ariaLabel}
    items={[
      {
        key: "revoke",
        label: isOwnDevice ? "Déconnecter cet appareil" : "Révoquer l’appareil",
        icon: <ShieldX size={18} strokeWidth={1.75} aria-hidden />,
        danger: true,
        disabled,
        onClick: onRevoke,
      },
    ]}
  />
);
