/*
 * Draws the dock's entry for the modules and the sheet it opens, with the dashboard above the
 * modules and their management below. The open state is held here, so that the trigger, a press
 * outside and a press on a link all work on one value. The same module list fills the grid and
 * decides whether the dock's entry is marked.
 */
import { LayoutDashboard, LayoutGrid, Settings2 } from "lucide-react";
import { Popover } from "radix-ui";
import { useState } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { DockEntry } from "@/ui/menu/DockEntry";
import { HeaderPopover } from "@/ui/menu/HeaderPopover";
import { ModuleLogo } from "../modules/ModuleLogo";
import { useModuleChoices } from "../split/chooser/useModuleChoices";

/**
 * Shared by the links above and below the grid, which span the whole sheet.
 */
const wideLink = "flex min-h-11 items-center gap-3 rounded-control px-3 font-semibold active:bg-accent-soft";

/** The modules of the workspace, in a sheet that opens over the phone's dock. */
export const ModulesSheet = () => {
  // Controlled, because following a link doesn't by itself close the popover. Clicks on the links
  // bubble up to the sheet's own onClick, which sets this to false, so the links need no handler
  // each.
  const [isOpen, setIsOpen] = useState(false);
  const pathname = useWorkspacePathname();
  // The entry is active when the path lies under one of these modules. With an empty list it never
  // is, and the dashboard and management pages are not tested for.
  const modules = useModuleChoices();
  // With asChild, Radix gives its handlers, state attributes and ref to DockEntry instead of
  // drawing a button of its own, so DockEntry has to pass them on to its element.
  return (
    <Popover.Root open={isOpen} onOpenChange={setIsOpen}>
      <Popover.Trigger asChild>
        <DockEntry
          label="Applications"
          icon={<LayoutGrid size={20} strokeWidth={1.75} aria-hidden />}
          isActive={modules.some((module) => isPathUnder(pathname, module.pathname))}
        />
      </Popover.Trigger>
      <HeaderPopover
        side="top"
        aria-label="Applications"
        className="flex w-screen flex-col gap-1 p-3"
        onClick={() => setIsOpen(false)}
      >
        <WorkspaceLink href="/espace/dashboard" className={wideLink}>
          <LayoutDashboard size={20} strokeWidth={1.75} aria-hidden />
          Tableau de bord
        </WorkspaceLink>
        <ul className="grid grid-cols-3 gap-1">
          {modules.map(({ code, label, pathname: path, maintenance }) => (
            <li key={code}>
              <WorkspaceLink
                href={path}
                className="flex h-full flex-col items-center gap-1.5 rounded-control px-1 py-3 text-center text-sm active:bg-accent-soft"
              >
                <ModuleLogo moduleKey={code} size={34} />
                {label}
                {maintenance && <span className="text-muted">En maintenance</span>}
              </WorkspaceLink>
            </li>
          ))}
        </ul>
        <WorkspaceLink href="/espace/modules-permissions" className={wideLink}>
          <Settings2 size={20} strokeWidth={1.75} aria-hidden />
          Gérer les applications
        </WorkspaceLink>
      </HeaderPopover>
    </Popover.Root>
  );
};
