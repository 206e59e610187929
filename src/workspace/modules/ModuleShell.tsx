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
};

type ModuleShellProps = PropsWithChildren<ModuleShellConfig & { hideNavigation?: boolean }>;

/** The frame of a module's pages: its menu, and the notice that its server doesn't answer. */
export const ModuleShell = ({
  moduleKey,
  titre,
  tabs,
  configuration,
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
          },
    [moduleKey, titre, tabs, configuration, hideNavigation],
  );
  useModuleHeaderRegistration(header);
  const outage = useSyncExternalStore(subscribeModuleAvailability, () => getModuleAvailability(moduleKey));

  return (
    <PageTitleScope title={titre}>
      {outage && <ModuleOutage moduleKey={moduleKey} titre={titre} kind={outage.kind} />}
      {/* Only out of sight: what is typed there stays, and the first answer that the pages get brings them back. */}
      <HideableContent hidden={outage !== null}>{children}</HideableContent>
    </PageTitleScope>
  );
};
