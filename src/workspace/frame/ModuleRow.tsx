/*
 * Draws one module in the side menu as a link with a handle beside it for dragging. The width
 * comes from the menu's context and changes the logo's size and the handle's place; the current
 * path decides whether the row is active.
 */
import { useContext } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { bringIntoView } from "@/ui/bringIntoView";
import { ModuleLogo } from "../modules/ModuleLogo";
import { ModuleDragHandle } from "../split/chooser/ModuleDragHandle";
import type { SplitModuleChoice } from "../split/chooser/moduleChoices";
import { AsideEntry, AsideWidthContext } from "./AsideEntry";

/** A module of the workspace: pressed it opens, pulled it goes to a pane. */
export const ModuleRow = ({ module }: { module: SplitModuleChoice }) => {
  const isWide = useContext(AsideWidthContext);
  // Pages below the module's own path count as well.
  const isActive = isPathUnder(useWorkspacePathname(), module.pathname);
  // React calls a ref function when it is attached, so the row is brought into view when it
  // becomes active, not at each render: the imported function stays the same one. In the narrow
  // menu the handle lies over the row's right edge, seen on hover or keyboard focus, and is hidden
  // for coarse pointers.
  return (
    <li
      ref={isActive ? bringIntoView : null}
      className="group relative flex scroll-my-8 items-center *:first:min-w-0 *:first:flex-1 has-data-[held=true]:opacity-45"
    >
      <AsideEntry
        label={module.maintenance ? `${module.label} · En maintenance` : module.label}
        href={module.pathname}
        icon={<ModuleLogo moduleKey={module.code} size={isWide ? 25 : 22} />}
        isActive={isActive}
      >
        {module.label}
        {module.maintenance && <span className="block text-muted text-sm">En maintenance</span>}
      </AsideEntry>
      <ModuleDragHandle
        module={module}
        className={
          isWide
            ? "w-4 pointer-coarse:w-11"
            : "absolute right-0 w-3.5 -outline-offset-2 opacity-0 group-hover:opacity-100 group-has-focus-visible:opacity-100 pointer-coarse:hidden"
        }
      />
    </li>
  );
};
