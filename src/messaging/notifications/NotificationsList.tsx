import { Bell } from "lucide-react";
import { Fragment, useEffect, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { EndlessEnd } from "@/ui/data/useEndlessEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { NotificationGroups } from "./NotificationGroups";
import { NotificationsListMenu } from "./NotificationsListMenu";
import { useNotifContext } from "./NotificationsProvider";
import { useNotificationActions } from "./useNotificationActions";

type NotificationsListProps = {
  /** In the header's drop-down or the side menu, rather than as a page. */
  embedded?: boolean;
  /** Called after an action, so that the panel can close. */
  onItemClick?: (() => void) | null;
};

export const NotificationsList = ({ embedded = false, onItemClick = null }: NotificationsListProps) => {
  const { notifications, notificationsError, earlier, refetchNotifications, openPanel, closePanel } = useNotifContext();
  const [isUnreadOnly, setIsUnreadOnly] = useState(false);
  const actions = useNotificationActions(onItemClick);

  // In a split pane the application's path doesn't tell the provider that the list is shown.
  useEffect(() => {
    if (embedded) return;
    openPanel();
    return closePanel;
  }, [embedded, openPanel, closePanel]);

  const query = {
    data: notifications ?? undefined,
    error: notificationsError,
    isLoading: !notifications && !notificationsError,
    refetch: refetchNotifications,
  };

  // The tabs of the module behind a panel belong to the page, not to the panel.
  const Frame = embedded ? ModuleHeaderProvider : Fragment;
  return (
    <Frame>
      <PageHeader
        titre="Notifications"
        infos="Consultez les événements importants et les alertes de votre compte."
        manageDocumentTitle={!embedded}
        className={embedded ? "" : "mx-auto max-w-200"}
        action={
          <NotificationsListMenu
            isUnreadOnly={isUnreadOnly}
            onFilter={setIsUnreadOnly}
            onMarkAllRead={actions.markAllRead}
          />
        }
      >
        <QueryView
          query={query}
          loading="Chargement des notifications"
          empty={<EmptyState titre="Pas de notification" text="Ce qui vous concerne s’affichera ici." icon={Bell} />}
        >
          {(rows) => (
            <>
              <NotificationGroups notifications={rows} isUnreadOnly={isUnreadOnly} actions={actions} />
              {/* A panel leads to the page, but an unread one may stand far down. */}
              {(!embedded || isUnreadOnly) && <EndlessEnd query={earlier} loading="Chargement des notifications" />}
            </>
          )}
        </QueryView>
        {embedded && (
          <Button look="quiet" className="mt-4 w-full" onClick={actions.openAll}>
            Voir toutes les notifications
          </Button>
        )}
      </PageHeader>
    </Frame>
  );
};
