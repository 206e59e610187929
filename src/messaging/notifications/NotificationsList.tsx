import { Bell } from "lucide-react";
import { Fragment, useEffect, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { NotificationGroups } from "./NotificationGroups";
import { NotificationsListMenu } from "./NotificationsListMenu";
import { useNotifContext } from "./NotificationsProvider";
import { useNotificationActions } from "./useNotificationActions";

type NotificationsListProps = {
  /** In a panel of the frame, rather than a page of its own. */
  embedded?: boolean;
  /** Called once something was done, so that the panel can close. */
  onItemClick?: (() => void) | null;
};

export const NotificationsList = ({ embedded = false, onItemClick = null }: NotificationsListProps) => {
  const { notifications, notificationsError, refetchNotifications, openPanel, closePanel } = useNotifContext();
  const [isUnreadOnly, setIsUnreadOnly] = useState(false);
  const actions = useNotificationActions(onItemClick);
  useToastFeedback({ error: notifications && notificationsError });

  // A page in a pane of its own isn't the one that the application's address names.
  useEffect(() => {
    if (embedded) return;
    openPanel();
    return closePanel;
  }, [embedded, openPanel, closePanel]);

  if (!notifications && notificationsError)
    return (
      <ErrorPage
        mode="banner"
        title="Les notifications ne peuvent pas être affichées"
        error={new Error(notificationsError)}
        onRetry={refetchNotifications}
      />
    );
  if (!notifications) return <LoadingBubble label="Chargement des notifications" />;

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
        {notifications.length === 0 ? (
          <EmptyState titre="Pas de notification" text="Ce qui vous concerne s’affichera ici." icon={Bell} />
        ) : (
          <NotificationGroups notifications={notifications} isUnreadOnly={isUnreadOnly} actions={actions} />
        )}
        {embedded && (
          <Button look="quiet" className="mt-4 w-full" onClick={actions.openAll}>
            Voir toutes les notifications
          </Button>
        )}
      </PageHeader>
    </Frame>
  );
};
