import type { PropsWithChildren } from "react";
import { isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/useTenantSubdomain";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import ModuleLayout from "@/workspace/modules/ModuleLayout";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { tasmioEnterpriseModuleConfig, tasmioModuleConfig } from "./tasmioMenus";

/** On the platform's host, visitors write their documents without belonging to a workspace. */
const TasmioLayout = ({ children }: PropsWithChildren) => {
  const isInEspace = useTenantSubdomain() !== null;
  const isPublic = isPublicCvPath(useWorkspacePathname());
  if (isInEspace) return <ModuleLayout {...tasmioEnterpriseModuleConfig}>{children}</ModuleLayout>;
  const Frame = isPublic ? ModuleShell : ModuleLayout;
  return <Frame {...tasmioModuleConfig}>{children}</Frame>;
};

export default TasmioLayout;
