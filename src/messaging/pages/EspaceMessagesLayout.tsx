import type { PropsWithChildren } from "react";
import { PageHeaderDefaultsProvider } from "@/routing/header/PageHeaderDefaultsProvider";
import { PageTitleScope } from "@/routing/header/PageTitleScope";
import { Menu } from "@/ui/Menu";

const messagesTabs = [
  { key: "conversations", label: "Conversations", href: "/espace/messages/listes-messages" },
  { key: "amis", label: "Amis", href: "/espace/messages/amis" },
  { key: "demandes", label: "Demandes", href: "/espace/messages/demandes-contacts" },
];

/** Leads from the conversations of a workspace to the people whom one can talk with. */
const EspaceMessagesLayout = ({ children }: PropsWithChildren) => (
  <PageTitleScope title="Messages">
    <PageHeaderDefaultsProvider navigation={<Menu tabs={messagesTabs} titre="Messages" position="gauche" embedded />}>
      {children}
    </PageHeaderDefaultsProvider>
  </PageTitleScope>
);

export default EspaceMessagesLayout;
