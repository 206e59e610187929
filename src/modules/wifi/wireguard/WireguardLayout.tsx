import type { PropsWithChildren } from "react";
import { accountNavMenus } from "@/account/frame/accountNavItems";
import { Menu } from "@/ui/menu/Menu";
import { AdminGuard } from "@/ui/page/guards/AdminGuard";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";
import { ModuleAvailabilityGuard } from "@/workspace/modules/guards/ModuleAvailabilityGuard";

const WireguardLayout = ({ children }: PropsWithChildren) => (
  <ModuleAvailabilityGuard moduleKey="wifi">
    <PageTitleScope title="WireGuard">
      <div className="mb-3 empty:hidden">
        <Menu position="gauche" embedded {...accountNavMenus.wireguard} />
      </div>
      <AdminGuard>{children}</AdminGuard>
    </PageTitleScope>
  </ModuleAvailabilityGuard>
);

export default WireguardLayout;
