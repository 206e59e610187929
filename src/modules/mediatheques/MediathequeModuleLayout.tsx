import type { PropsWithChildren } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { isReaderRoute } from "@/workspace/frame/isReaderRoute";
import ModuleLayout from "@/workspace/modules/ModuleLayout";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { mediathequeModuleConfig, readerModuleConfig } from "./mediathequeMenus";

/** Readers needn't be members of the workspace: nothing but their own catalogue is checked for them. */
const MediathequeModuleLayout = ({ children }: PropsWithChildren) =>
  isReaderRoute(useWorkspacePathname()) ? (
    <ModuleShell {...readerModuleConfig}>{children}</ModuleShell>
  ) : (
    <ModuleLayout {...mediathequeModuleConfig}>{children}</ModuleLayout>
  );

export default MediathequeModuleLayout;
