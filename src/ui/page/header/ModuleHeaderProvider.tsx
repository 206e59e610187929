import { createContext, type PropsWithChildren, useContext, useLayoutEffect, useMemo, useState } from "react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { MenuTab } from "@/ui/menu/menuTabs";

/** What a module's frame puts above its pages. */
export type ModuleHeader = {
  moduleKey: ModuleKey;
  titre: string;
  tabs: readonly MenuTab[];
  /** The pages on which the module is set up. */
  configuration?: readonly MenuTab[];
  /** Where the way out leads, if not to the person's workspaces. */
  exit?: { href: string; label: string };
};

/** A tab that a page adds to those of its module: after them, or before. */
export type ModuleContextTab = MenuTab & { beforeMain?: boolean };

type ModuleHeaderActions = {
  registerModuleHeader(header: ModuleHeader): void;
  /** Takes the key, so that a late unmount doesn't clear the next module's header. */
  clearModuleHeader(moduleKey: ModuleKey): void;
  setContextTabs(tabs: readonly ModuleContextTab[]): void;
};

/** Two contexts, so that registering a header doesn't re-render the caller. */
const HeaderContext = createContext<ModuleHeader | null>(null);
const ActionsContext = createContext<ModuleHeaderActions | null>(null);

const noTabs: ModuleContextTab[] = [];

/** Carries the header of the current module from its frame to the page. */
export const ModuleHeaderProvider = ({ children }: PropsWithChildren) => {
  const [header, setHeader] = useState<ModuleHeader | null>(null);
  const [contextTabs, setContextTabs] = useState<readonly ModuleContextTab[]>(noTabs);

  const actions = useMemo(
    (): ModuleHeaderActions => ({
      registerModuleHeader: setHeader,
      clearModuleHeader: (moduleKey) => {
        setHeader((registered) => (registered?.moduleKey === moduleKey ? null : registered));
        setContextTabs(noTabs);
      },
      setContextTabs,
    }),
    [],
  );
  const activeHeader = useMemo(() => {
    const before = contextTabs.filter(({ beforeMain }) => beforeMain);
    const after = contextTabs.filter(({ beforeMain }) => !beforeMain);
    return header && { ...header, tabs: [...before, ...header.tabs, ...after] };
  }, [header, contextTabs]);

  return (
    <ActionsContext value={actions}>
      <HeaderContext value={activeHeader}>{children}</HeaderContext>
    </ActionsContext>
  );
};

const useModuleHeaderActions = () => {
  const actions = useContext(ActionsContext);
  if (!actions) throw new Error("Le contexte du header des modules doit être disponible.");
  return actions;
};

/** Shows a module's header above the pages inside the caller, while the caller is mounted. */
export const useModuleHeaderRegistration = (header: ModuleHeader | null) => {
  const { registerModuleHeader, clearModuleHeader } = useModuleHeaderActions();
  useLayoutEffect(() => {
    if (header) registerModuleHeader(header);
  }, [header, registerModuleHeader]);

  // A new header of the same module takes the place of the one before: clearing would drop the tabs that the page added.
  const moduleKey = header?.moduleKey;
  useLayoutEffect(() => {
    if (moduleKey) return () => clearModuleHeader(moduleKey);
  }, [moduleKey, clearModuleHeader]);
};

/** Adds the tabs of a page to those of its module, while the page is mounted. */
export const useModuleContextTabs = (tabs: readonly ModuleContextTab[]) => {
  const { setContextTabs } = useModuleHeaderActions();
  useLayoutEffect(() => {
    setContextTabs(tabs);
    return () => setContextTabs(noTabs);
  }, [tabs, setContextTabs]);
};

/** The header of the current module; null where no module has one, and outside any provider. */
export const useOptionalActiveModuleHeader = () => useContext(HeaderContext);

export const useActiveModuleHeader = () => {
  useModuleHeaderActions();
  return useOptionalActiveModuleHeader();
};
