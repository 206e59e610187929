/*
 * Decides from the path whether a page is rendered bare or inside the workspace providers and
 * ShellFrame. The providers are nested in the order of one array, so that order sets which
 * contexts each of them can read.
 */
import type { PropsWithChildren } from "react";
import { usePathname } from "@/core/navigation/routerHooks";
import { SocketProvider } from "@/core/realtime/contextSocket";
import { AccessControlProvider } from "@/core/workspace/contextAccessControl";
import { EntitlementsProvider } from "@/core/workspace/contextEntitlements";
import { EspaceActiveProvider } from "@/core/workspace/contextEspaceActive";
import { ModulesProvider } from "@/core/workspace/contextModules";
import { NotificationsProvider } from "@/messaging/notifications/NotificationsProvider";
import { RealtimeListeners } from "@/messaging/notifications/RealtimeListeners";
import { MessagesProvider } from "@/messaging/windows/MessagesProvider";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { PresenceProvider } from "@/ui/presence/PresenceProvider";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { ShellFrame } from "../ShellFrame";

/**
 * The list below passes its entries nothing but children, so the ModuleLogo prop is bound here.
 */
const NotificationsWithLogos = ({ children }: PropsWithChildren) => (
  <NotificationsProvider ModuleLogo={ModuleLogo}>{children}</NotificationsProvider>
);

/** Outermost first: each one reads only those before it. */
const workspaceProviders = [
  EspaceActiveProvider,
  SocketProvider,
  RealtimeListeners,
  EntitlementsProvider,
  ModulesProvider,
  AccessControlProvider,
  PresenceProvider,
  NotificationsWithLogos,
  MessagesProvider,
  ModuleHeaderProvider,
];

/** Surveys and hotspot portals stand alone; every other page has the workspace's state and the frame around it. */
export const PathGate = ({ children }: PropsWithChildren) => {
  const pathname = usePathname();
  // The closing slash matters: "/p/abc" is rendered bare, whereas "/profil" gets the providers and
  // the frame.
  if (pathname.startsWith("/satisfaction/") || pathname.startsWith("/p/")) return children;
  // Builds from the inside out: ShellFrame is wrapped by ModuleHeaderProvider first, then by
  // MessagesProvider, and so on until EspaceActiveProvider, the first entry, ends up outermost.
  return workspaceProviders.reduceRight(
    (inside, Provider) => <Provider>{inside}</Provider>,
    <ShellFrame>{children}</ShellFrame>,
  );
};
