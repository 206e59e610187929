import type { PropsWithChildren } from "react";
import { ModuleGuard } from "./guards/ModuleGuard";
import { PathGuard } from "./guards/PathGuard";
import { ModuleShell, type ModuleShellConfig } from "./ModuleShell";

/** The frame of a module's pages, for those who may use the module. */
const ModuleLayout = ({ children, ...config }: PropsWithChildren<ModuleShellConfig>) => (
  <ModuleGuard moduleKey={config.moduleKey}>
    <ModuleShell {...config}>
      <PathGuard moduleKey={config.moduleKey}>{children}</PathGuard>
    </ModuleShell>
  </ModuleGuard>
);

export default ModuleLayout;
