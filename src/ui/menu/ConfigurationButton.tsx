import { Settings } from "lucide-react";
import type { ComponentProps } from "react";
import { InfosIcon } from "../buttons/InfosIcon";
import { tabLook } from "./tabLook";

type ConfigurationButtonProps = ComponentProps<"button"> & { isActive: boolean };

/** Opens the list of a module's settings. Where there is room, the gear has its word beside it. */
export const ConfigurationButton = ({ isActive, ...button }: ConfigurationButtonProps) => (
  <InfosIcon labelIcon="Configurations">
    <button
      type="button"
      className={`menu-header-configuration menu-header-trigger max-sm:px-2 ${tabLook(isActive)}`}
      {...button}
    >
      <Settings size={18} strokeWidth={1.75} aria-hidden />
      <span className="max-sm:sr-only">Configuration</span>
    </button>
  </InfosIcon>
);
