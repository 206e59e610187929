import { Bell, MessageSquare } from "lucide-react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { SessionUser } from "@/core/records/account";
import { useNotifContext } from "@/messaging/notifications/NotificationsProvider";
import { useUnreadMessages } from "@/messaging/useUnreadMessages";
import { BugReportButton } from "./BugReportButton";
import { HeaderMenu } from "./HeaderMenu";
import { ProfileMenu } from "./profile/ProfileMenu";

const MessagesPanel = dynamic(() => import("./MessagesPanel"));
const NotificationsPanel = dynamic(() => import("./NotificationsPanel"));

/** What the signed-in person reaches from every page. */
const HeaderControls = ({ utilisateur }: { utilisateur: SessionUser }) => (
  <div className="header-icons flex shrink-0 items-center gap-1">
    <BugReportButton />
    <HeaderMenu label="Discussions" icon={MessageSquare} count={useUnreadMessages()}>
      {(close) => <MessagesPanel onClose={close} />}
    </HeaderMenu>
    <HeaderMenu label="Notifications" icon={Bell} count={useNotifContext().notifCount}>
      {(close) => <NotificationsPanel onClose={close} />}
    </HeaderMenu>
    <ProfileMenu utilisateur={utilisateur} />
  </div>
);

export default HeaderControls;
