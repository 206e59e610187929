import { NotificationsList } from "./NotificationsList";

/** The notifications inside a workspace, whose frame is around them. */
const EspaceNotificationsPage = () => <NotificationsList />;

export default EspaceNotificationsPage;
