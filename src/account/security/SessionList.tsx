import { useQuery } from "@tanstack/react-query";
import { Shield } from "lucide-react";
import { askedOnce } from "@/ui/data/askedOnce";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { RevocationMenu } from "./RevocationMenu";
import { securityQueryKey } from "./securityQueryKey";
import { useSessionRevocation } from "./useSessionRevocation";

type SessionListProps<Session> = {
  titre: string;
  infos: string;
  loadingLabel: string;
  errorTitle: string;
  empty: { titre: string; text: string };
  /** The session in use. */
  ownSessionId: string;
  /** Keeps what this list reads apart from what the others do. */
  name: string;
  load: () => Promise<Session[]>;
  columns: readonly FtTableColumn<Session>[];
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
  errorTitle,
  empty,
  ownSessionId,
  name,
  load,
  columns,
  isOpen,
  menuLabel,
  closedText,
}: SessionListProps<Session>) => {
  const {
    data: sessions,
    error,
    isFetching,
    refetch,
  } = useQuery({ queryKey: securityQueryKey(ownSessionId, name), queryFn: load, ...askedOnce });
  const { revoke, isRevoking } = useSessionRevocation(ownSessionId);

  const actions: FtTableColumn<Session> = {
    key: "actions",
    header: "Actions",
    render: (session) =>
      isOpen(session) ? (
        <RevocationMenu
          isOwnDevice={session.sessionId === ownSessionId}
          ariaLabel={menuLabel}
          disabled={isRevoking}
          onRevoke={() => revoke(session)}
        />
      ) : (
        <span className="whitespace-normal px-2 text-muted text-sm">{closedText}</span>
      ),
  };
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader titre={titre} infos={infos} />
      {isFetching && <LoadingBubble label={loadingLabel} />}
      {error && <ErrorPage mode="banner" title={errorTitle} error={error} onRetry={refetch} />}
      {sessions && sessions.length > 0 && (
        <FtTable
          rows={sessions}
          columns={[...columns, actions]}
          getRowKey={({ refreshSessionId }) => refreshSessionId}
        />
      )}
      {sessions?.length === 0 && <EmptyState icon={Shield} {...empty} />}
    </section>
  );
};
