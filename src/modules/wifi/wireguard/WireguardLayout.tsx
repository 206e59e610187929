import type { PropsWithChildren } from "react";
import { accountNavMenus } from "@/account/frame/accountNavItems";
import { Menu } from "@/ui/menu/Menu";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";
import { ModuleAvailabilityGuard } from "@/workspace/modules/guards/ModuleAvailabilityGuard";
import { PathGuard } from "@/workspace/modules/guards/PathGuard";

const WireguardLayout = ({ children }: PropsWithChildren) => (
  <ModuleAvailabilityGuard moduleKey="wifi">
    <PageTitleScope title="WireGuard">
      <div className="mb-3 empty:hidden">
        <Menu position="gauche" embedded {...accountNavMenus.wireguard} />
      </div>
      <PathGuard moduleKey="wifi">{children}</PathGuard>
    </PageTitleScope>
  </ModuleAvailabilityGuard>
);

export default WireguardLayout;
