/*
 * Gives a module a menu whose entries each open a window about that module. The windows table
 * feeds both the menu and the modals, and openName holds the name of the open window or null, so
 * at most one is open at a time.
 */
import { Blocks, KeyRound } from "lucide-react";
import { useState } from "react";
import type { CatalogModule } from "@/core/workspace/contextModules";
import { Button } from "@/ui/buttons/Button";
import { MenuModal } from "@/ui/menu/MenuModal";
import { Modal } from "@/ui/modal/Modal";
import { ModuleIntegrations } from "./ModuleIntegrations";
import { ModulePermissions } from "./ModulePermissions";

/**
 * The name serves as menu label, React key, title and the value compared with openName, so it must
 * be unique. An entry added here gets its menu item and its window without further changes,
 * provided that its Content works from codeModule alone.
 */
const windows = [
  { name: "Permissions", icon: KeyRound, Content: ModulePermissions },
  { name: "Intégrations", icon: Blocks, Content: ModuleIntegrations },
];

/** The menu of a module, and the window that it opened. The window goes when the module leaves the catalogue. */
export const ModuleActions = ({ module }: { module: CatalogModule }) => {
  const [openName, setOpenName] = useState<string | null>(null);
  const { codeModule, nomModule } = module;
  const close = () => setOpenName(null);
  return (
    <>
      <MenuModal
        placement="bottom-right"
        ariaLabel={`Actions du module ${nomModule}`}
        items={windows.map(({ name, icon: Icon }) => ({
          key: name,
          label: name,
          icon: <Icon size={18} strokeWidth={1.75} aria-hidden />,
          onClick: () => setOpenName(name),
        }))}
      />
      {windows.map(({ name, Content }) => (
        <Modal
          key={name}
          open={name === openName}
          titre={`${name} — ${nomModule}`}
          onClose={close}
          actions={<Button onClick={close}>Fermer</Button>}
        >
          <Content codeModule={codeModule} />
        </Modal>
      ))}
    </>
  );
};
