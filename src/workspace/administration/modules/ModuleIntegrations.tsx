/*
 * Lists the integrations that a module takes part in, with a switch for each. The hook supplies
 * the integrations, the component keeps those that touch codeModule, and describeIntegration turns
 * the flags of each into a label, a hint and whether the switch can be used. A change is saved
 * through toggle, which then invalidates the integrations so that the rows follow the server.
 */
import { Blocks } from "lucide-react";
import { espacesApi } from "@/core/api/espacesApi";
import type { ModuleIntegration } from "@/core/records/moduleIntegrations";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { integrationsKey, useModuleIntegrations } from "../../modules/useModuleIntegrations";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { describeIntegration } from "./describeIntegration";

/** What a module hands on to others, and gets from them. */
export const ModuleIntegrations = ({ codeModule }: { codeModule: ModuleKey }) => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  const integrations = useModuleIntegrations();
  // All rows share this action, so one change under way disables every switch. No confirmation is
  // set, for either direction.
  const toggle = useAction(
    ({ codeIntegration }: ModuleIntegration, active: boolean) =>
      espacesApi.setModuleIntegrationActivation(espaceId, codeIntegration, { active }),
    {
      success: (_, { nomIntegration }, active) => `${nomIntegration} a été ${active ? "activée" : "désactivée"}.`,
      invalidates: [integrationsKey],
    },
  );

  const columns: FtTableColumn<ModuleIntegration>[] = [
    {
      key: "integration",
      header: "Intégration",
      render: ({ nomIntegration, descriptionIntegration }) => (
        <>
          {nomIntegration}
          <p className="font-normal text-muted">{descriptionIntegration}</p>
        </>
      ),
    },
    {
      key: "etat",
      header: "État",
      label: "",
      // The switch shows configuredActive, what was asked for, and not whether the integration is
      // at work; the label tells the difference. One that is wanted while its modules are off
      // stays checked, reads "En attente des modules liés" and can still be switched off.
      render: (integration) => {
        const { label, hint, isUsable } = describeIntegration(integration);
        return (
          <>
            <SliderSwitch
              isFirst
              label={label}
              title={hint}
              checked={integration.configuredActive}
              disabled={!isUsable || !may("espace.modules.manage") || toggle.isPending}
              onChange={(active) => toggle.run(integration, active)}
            />
            {hint && <p className="text-muted text-sm">{hint}</p>}
          </>
        );
      },
    },
  ];

  // A module counts at either end: for A, the integrations A to B and C to A are kept, B to C is
  // not. Before the data is there the result stays undefined and not an empty list, so missing
  // data isn't mistaken for a module without integrations.
  const ofModule = integrations.data?.filter(({ sourceModule, targetModule }) =>
    [sourceModule, targetModule].includes(codeModule),
  );
  return (
    <QueryView
      query={{ ...integrations, data: ofModule }}
      loading="Chargement des intégrations…"
      failure={() => "Le catalogue des intégrations est indisponible."}
      empty={
        <EmptyState
          icon={Blocks}
          titre="Aucune intégration"
          text="Aucune intégration native n’est disponible pour ce module."
        />
      }
    >
      {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ codeIntegration }) => codeIntegration} />}
    </QueryView>
  );
};
