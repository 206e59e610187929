import type { ModuleKey } from "@/core/records/moduleKeys";
import { InstallLinkAnchor } from "./InstallLinkAnchor";
import { useInstallLinks } from "./useInstallLinks";

/** Leads to the software that connects a computer to a module. */
export const ModuleInstallLink = ({ moduleKey }: { moduleKey: ModuleKey }) => {
  const item = useInstallLinks().find((link) => link.moduleKey === moduleKey);
  return (
    item && (
      <InstallLinkAnchor item={item} className="btn-principal">
        {item.label}
      </InstallLinkAnchor>
    )
  );
};
