/*
 * Wraps the messages pages of a workspace in a shared title and a default header navigation. The
 * tabs are rebuilt from the current workspace path at each render and handed down through the
 * header's provider, so the pages inside need not declare them.
 */
import type { PropsWithChildren } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { Menu } from "@/ui/menu/Menu";
import { PageHeaderDefaultsProvider } from "@/ui/page/header/PageHeaderDefaultsProvider";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";
import { useUI } from "@/ui/theme/UIProvider";

const titre = "Messages";

/**
 * Matches `/espace/messages/12`, but neither `/espace/messages/amis` nor a path that goes on after
 * the number.
 */
const conversationPath = /^\/espace\/messages\/\d+$/;

/**
 * An open conversation lies outside the list's address, so the first tab takes the current path as
 * its alias there.
 */
const messagesTabs = (pathname: string) => [
  {
    key: "conversations",
    label: "Conversations",
    href: "/espace/messages/listes-messages",
    alias: conversationPath.test(pathname) ? pathname : undefined,
  },
  { key: "amis", label: "Amis", href: "/espace/messages/amis" },
  { key: "demandes", label: "Demandes", href: "/espace/messages/demandes-contacts" },
];

/** The tabs of a workspace's messages pages. */
const EspaceMessagesLayout = ({ children }: PropsWithChildren) => {
  const { isMobile } = useUI();
  const tabsHere = messagesTabs(useWorkspacePathname());
  // On a phone the dock leads back to the workspaces, and the tabs need the room.
  const tabs = <Menu tabs={tabsHere} titre={isMobile ? undefined : titre} position="gauche" embedded />;
  return (
    <PageTitleScope title={titre}>
      <PageHeaderDefaultsProvider navigation={tabs}>{children}</PageHeaderDefaultsProvider>
    </PageTitleScope>
  );
};

export default EspaceMessagesLayout;
