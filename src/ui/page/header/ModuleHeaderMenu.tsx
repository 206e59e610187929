import { Menu } from "@/ui/menu/Menu";
import type { ModuleHeader } from "./ModuleHeaderProvider";

/** The pages of a module, above each of them; unless the application's header already shows them to a visitor. */
export const ModuleHeaderMenu = ({ header: { tabs, configuration, titre } }: { header: ModuleHeader }) => (
  <div className="in-[body:has(.header-center--module)]:hidden">
    <Menu tabs={tabs} configuration={configuration} titre={titre} position="droite" embedded />
  </div>
);
