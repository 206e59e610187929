/*
 * Draws the workspace's side menu, narrow or wide, as three groups: home and dashboard, the
 * modules, and the workspace's actions. The width is held here and handed down by context, so
 * entries drawn inside ModuleRow, NotificationsEntry or SettingsMenu follow it without being told.
 * The current path decides which entries are marked as active, and the module list, unread count,
 * presence and split controls come from hooks shared with other parts of the workspace.
 */
import { Columns2, LayoutDashboard, MessageSquare, PanelLeftClose, PanelLeftOpen, Settings } from "lucide-react";
import { useState } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { Image } from "@/core/navigation/Image";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useSocketContext } from "@/core/realtime/contextSocket";
import type { Espace } from "@/core/records/espace";
import { useAuth } from "@/core/session/contextAuthentification";
import { useUnreadMessages } from "@/messaging/useUnreadMessages";
import { CountBadge, labelWithCount } from "@/ui/feedback/CountBadge";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { defaultModuleLogo } from "../modules/moduleLogos";
import { useModuleChoices } from "../split/chooser/useModuleChoices";
import { useSplitWorkspaceControls } from "../split/SplitWorkspaceControls";
import { AccountEntry } from "./AccountEntry";
import { AsideEntry, AsideWidthContext } from "./AsideEntry";
import { ModuleRow } from "./ModuleRow";
import { NotificationsEntry } from "./NotificationsEntry";
import { SettingsMenu } from "./SettingsMenu";

/**
 * Spread into the icons drawn here, so they keep one size and stroke. They are hidden from screen
 * readers because each entry already carries its name in words.
 */
const iconLook = { size: 20, strokeWidth: 1.75, "aria-hidden": true };

/** The workspace's main menu: where one is, its modules, and what concerns the workspace itself. */
export const EspaceAside = ({ espace }: { espace: Espace }) => {
  // Starts narrow and lives in this component only, so mounting the menu afresh makes it narrow
  // again. One press of the width entry turns it over, and aria-expanded reports the same value.
  const [isWide, setIsWide] = useState(false);
  // Entries are compared with isPathUnder, so a page deeper in a section, such as the message list
  // under /espace/messages, still marks its entry. The home entry is given no such test and is not
  // marked.
  const pathname = useWorkspacePathname();
  const { utilisateur } = useAuth();
  // Presence may be absent; the avatar then gets null as its status rather than undefined.
  const { espacePresence } = useSocketContext();
  // Used twice: in the badge for the eye, and in the aria-label for screen readers. AsideEntry
  // prefers that aria-label to its label as the link's name, while the hint of the narrow menu
  // keeps the plain word.
  const unreadMessages = useUnreadMessages();
  const modules = useModuleChoices();
  // Without split controls the entry is left out. With them, a single button serves both ways:
  // enabled gives the label and the handler for leaving, otherwise those for entering.
  const split = useSplitWorkspaceControls();
  // Shows what a press will do, not the present state: the closing icon while wide, the opening
  // one while narrow. The capital letter is needed for JSX to take the variable as a component.
  const WidthIcon = isWide ? PanelLeftClose : PanelLeftOpen;

  // The provider has to stand around the whole menu, since AsideWidthContext defaults to false: an
  // entry outside it would stay an icon without words even when the menu is wide. The middle group
  // takes the height that the other two leave.
  return (
    <AsideWidthContext value={isWide}>
      <aside
        aria-label="Navigation de l’espace"
        className={`sticky top-0 flex h-dvh shrink-0 flex-col gap-2 overflow-x-hidden overflow-y-auto border-line border-r bg-surface py-3 ${isWide ? "w-59.5 px-2" : "w-16 px-1"}`}
      >
        <nav aria-label="Navigation principale" className="flex flex-col gap-1">
          <AsideEntry
            label={`Accueil de ${espace.nom}`}
            href="/espace"
            icon={
              <AvatarWithStatus
                photoProfil={espace.logoUrl}
                name={espace.nom}
                size={38}
                shape="square"
                status={espacePresence?.status ?? null}
                showStatus
              />
            }
          >
            <VerifiedIdentityName
              name={espace.nom}
              verified={espace.verified}
              identityType="espace"
              nameClassName="font-semibold"
            />
            <span className="block truncate text-muted text-sm">{espace.sousDomaine}</span>
          </AsideEntry>
          <AsideEntry
            label={isWide ? "Réduire le menu" : "Étendre le menu"}
            icon={<WidthIcon {...iconLook} />}
            aria-expanded={isWide}
            onClick={() => setIsWide(!isWide)}
          >
            Réduire
          </AsideEntry>
          <AsideEntry
            label="Tableau de bord"
            href="/espace/dashboard"
            icon={<LayoutDashboard {...iconLook} />}
            isActive={isPathUnder(pathname, "/espace/dashboard")}
          />
        </nav>
        <nav
          aria-label="Applications"
          // With large text it keeps three entries, and the whole menu scrolls.
          className="scroll-hint flex min-h-36 flex-1 flex-col gap-1 border-line border-y py-2"
        >
          <AsideEntry
            label="Gérer les applications"
            href="/espace/modules-permissions"
            icon={<Image src={defaultModuleLogo} alt="" width={21} height={21} />}
            isActive={isPathUnder(pathname, "/espace/modules-permissions")}
          >
            Applications
          </AsideEntry>
          <ul className="flex flex-col gap-1">
            {modules.map((module) => (
              <ModuleRow key={module.code} module={module} />
            ))}
          </ul>
        </nav>
        {/* The button of a menu stands in a wrapper more than the others, and is to be as wide. */}
        <nav aria-label="Actions de l’espace" className="flex flex-col gap-1 *:*:flex-1">
          {split && (
            <AsideEntry
              label={split.enabled ? "Quitter la vue scindée" : "Vue scindée"}
              icon={<Columns2 {...iconLook} />}
              isActive={split.enabled}
              onClick={split.enabled ? split.deactivate : split.activate}
            />
          )}
          <AsideEntry
            label="Messages"
            aria-label={labelWithCount("Messages", unreadMessages, ["non lu", "non lus"])}
            href="/espace/messages/listes-messages"
            icon={
              <CountBadge count={unreadMessages}>
                <MessageSquare {...iconLook} />
              </CountBadge>
            }
            isActive={isPathUnder(pathname, "/espace/messages")}
          />
          <NotificationsEntry />
          <SettingsMenu
            espace={espace}
            trigger={(isActive) => (
              <AsideEntry label="Paramètres de l’espace" icon={<Settings {...iconLook} />} isActive={isActive}>
                Paramètres
              </AsideEntry>
            )}
          />
          {utilisateur && <AccountEntry utilisateur={utilisateur} />}
        </nav>
      </aside>
    </AsideWidthContext>
  );
};
