/*
 * Renders the activation switch of one module and carries a change through: a confirmation if
 * needed, then the request by way of the workspace's runMutation, with its success message and
 * refresh. The pending state comes from the shared workspace context, so an action started
 * elsewhere in the workspace disables this switch too.
 */
import { useQueryClient } from "@tanstack/react-query";
import { espacesApi } from "@/core/api/espacesApi";
import { useModules } from "@/core/workspace/contextModules";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { confirmWithDialog } from "@/ui/modal/confirmWithDialog";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import type { EspaceModule } from "./joinEspaceModules";
import { moduleIntegrationsQueryKey } from "./moduleIntegrationsQueryKey";

/** Switches a module on or off for the whole workspace. */
export const ModuleSwitch = ({ module }: { module: EspaceModule }) => {
  const { espaceId, permissions, actionPending, runMutation } = useEspaceWorkspace();
  const { refreshModules } = useModules();
  const queryClient = useQueryClient();
  const { codeModule, nomModule, maintenance, access } = module;

  const change = async (active: boolean) => {
    // Switching on skips the dialog, since the first operand is already true. If the dialog is
    // declined nothing is sent, and the switch stays as it was, because checked follows the access
    // and not a local state.
    const isMeant =
      active ||
      (await confirmWithDialog({
        title: `Désactiver ${nomModule} ?`,
        text: "Ses données seront conservées.",
        confirmButtonText: "Désactiver",
        danger: true,
      }));
    if (!isMeant) return;
    // The refresh covers the modules and this workspace's integrations, whose state depends on
    // them. Both run side by side, and a failure of either rejects the whole.
    await runMutation(
      () => espacesApi.setModuleActivation(espaceId, codeModule, { active }),
      `${nomModule} a été ${active ? "activé" : "désactivé"}.`,
      () =>
        Promise.all([
          refreshModules(),
          queryClient.invalidateQueries({ queryKey: moduleIntegrationsQueryKey(espaceId) }),
        ]),
    );
  };

  return (
    <SliderSwitch
      label={`${access.selectionActive ? "Activé" : "Désactivé"}${maintenance ? " · En maintenance" : ""}`}
      title={maintenance ? "Application en maintenance." : undefined}
      checked={access.selectionActive}
      disabled={actionPending || !isPermissionGranted(permissions, "espace.modules.manage")}
      onChange={change}
    />
  );
};
