import { type PropsWithChildren, useMemo } from "react";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import ModuleLayout from "@/workspace/modules/ModuleLayout";
import { wifiModuleConfig, wifiSiteModuleConfig } from "./wifiMenus";
import { wifiSiteOf } from "./wifiSiteOf";

/** The pages of one site have that site's menu. */
const WifiModuleLayout = ({ children }: PropsWithChildren) => {
  const siteId = wifiSiteOf(useWorkspacePathname(), useWorkspaceSearchParams());
  const menu = useMemo(() => (siteId === null ? wifiModuleConfig : wifiSiteModuleConfig(siteId)), [siteId]);
  return <ModuleLayout {...menu}>{children}</ModuleLayout>;
};

export default WifiModuleLayout;
