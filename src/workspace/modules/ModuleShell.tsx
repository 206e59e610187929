import { type PropsWithChildren, useMemo, useSyncExternalStore } from "react";
import { getModuleAvailability, subscribeModuleAvailability } from "@/core/api/moduleAvailability";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { MenuTab } from "@/ui/menu/menuTabs";
import { HideableContent } from "@/ui/modal/HideableContent";
import { useModuleHeaderRegistration } from "@/ui/page/header/ModuleHeaderProvider";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";
import { ModuleOutage } from "./guards/ModuleOutage";
import { canonicalTabs, prepareModuleTabs } from "./prepareModuleTabs";

/** A module’s title and menu. */
export type ModuleShellConfig = {
  moduleKey: ModuleKey;
  titre: string;
  tabs: readonly MenuTab[];
  /** The pages on which the module is set up. */
  configuration?: readonly MenuTab[];
  /** Where the way out leads, if not to the person's workspaces. */
  exit?: { href: string; label: string };
};

type ModuleShellProps = PropsWithChildren<ModuleShellConfig & { hideNavigation?: boolean }>;

/** The frame of a module's pages: its menu, and the notice that its server doesn't answer. */
export const ModuleShell = ({
  moduleKey,
  titre,
  tabs,
  configuration,
  exit,
  hideNavigation = false,
  children,
}: ModuleShellProps) => {
  const header = useMemo(
    () =>
      hideNavigation
        ? null
        : {
            moduleKey,
            titre,
            tabs: prepareModuleTabs(moduleKey, tabs),
            configuration: configuration && canonicalTabs(configuration),
            exit,
          },
    [moduleKey, titre, tabs, configuration, exit, hideNavigation],
  );
  useModuleHeaderRegistration(header);
  const outage = useSyncExternalStore(subscribeModuleAvailability, () => getModuleAvailability(moduleKey));

  return (
    <PageTitleScope title={titre}>
      {outage && <ModuleOutage moduleKey={moduleKey} titre={titre} kind={outage.kind} />}
      {/* Only out of sight: what is typed there stays, and the module’s first answer brings the pages back. */}
      <HideableContent hidden={outage !== null}>{children}</HideableContent>
    </PageTitleScope>
  );
};
