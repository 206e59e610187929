/*
 * Shows the effective permissions of the current person within one module. The decisions come from
 * the workspace context and their descriptions from the module catalogue, joined by permission
 * key. The switches are permanently disabled and serve as indicators.
 */
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";

/** What the person’s role lets them do in a module: to be read, not changed. */
export const ModulePermissions = ({ codeModule }: { codeModule: ModuleKey }) => {
  const { permissions } = useEspaceWorkspace();
  const { getModule } = useModules();
  // The dot ends the module's name, so that a module "stock" would match "stock.read" but not
  // "stocks.read".
  const decisions = permissions.filter(({ permissionKey }) => permissionKey.startsWith(`${codeModule}.`));
  // Gives undefined when the module or the key isn't in the catalogue; the row then shows only the
  // key, as the switch's label.
  const describe = (permissionKey: string) =>
    getModule(codeModule)?.permissionsModule.find(({ key }) => key === permissionKey)?.description;

  if (decisions.length === 0)
    return <EmptyState titre="Aucune permission" text="Aucune permission effective n’est déclarée pour ce module." />;
  return (
    <ul className="divide-y divide-line">
      {decisions.map(({ permissionKey, granted }) => (
        <li key={permissionKey} className="flex flex-wrap items-center justify-between gap-x-4 py-1">
          {describe(permissionKey)}
          <span className="ml-auto text-muted text-sm">
            <SliderSwitch
              id={`module-permission-${permissionKey.replaceAll(".", "-")}`}
              label={permissionKey}
              title="Permission effective calculée à partir de votre rôle."
              checked={granted}
              disabled
              onChange={() => {}}
            />
          </span>
        </li>
      ))}
    </ul>
  );
};
