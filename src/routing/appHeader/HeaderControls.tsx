import { MessageSquare } from "lucide-react";
import { useTenantSubdomain } from "@/core/navigation/useTenantSubdomain";
import type { SessionUser } from "@/core/records/account";
import { useUnreadMessages } from "@/messaging/useUnreadMessages";
import { BugReportButton } from "./BugReportButton";
import { HeaderIconButton } from "./HeaderIconButton";
import { NotificationsMenu } from "./NotificationsMenu";
import { ProfileMenu } from "./ProfileMenu";

/** What the signed-in person reaches from every page. */
const HeaderControls = ({ utilisateur }: { utilisateur: SessionUser }) => {
  const tenantSubdomain = useTenantSubdomain();
  return (
    <div className="header-icons flex shrink-0 items-center gap-1">
      <BugReportButton />
      <HeaderIconButton
        label="Discussions"
        count={useUnreadMessages()}
        href={tenantSubdomain === null ? "/comptes/messages" : "/espace/messages"}
      >
        <MessageSquare size={20} strokeWidth={1.75} aria-hidden />
      </HeaderIconButton>
      <NotificationsMenu />
      <ProfileMenu utilisateur={utilisateur} />
    </div>
  );
};

export default HeaderControls;
