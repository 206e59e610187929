import { useQuery } from "@tanstack/react-query";
import { Blocks } from "lucide-react";
import { espacesApi } from "@/core/api/espacesApi";
import type { ModuleIntegration } from "@/core/records/moduleIntegrations";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { describeIntegration } from "./describeIntegration";
import { moduleIntegrationsQueryKey } from "./moduleIntegrationsQueryKey";

/** What a module hands on to others, and gets from them. */
export const ModuleIntegrations = ({ codeModule }: { codeModule: ModuleKey }) => {
  const { espaceId, permissions, actionPending, runMutation } = useEspaceWorkspace();
  const mayManage = isPermissionGranted(permissions, "espace.modules.manage");
  const { data, isPending, isError, refetch } = useQuery({
    queryKey: moduleIntegrationsQueryKey(espaceId),
    queryFn: () => espacesApi.listModuleIntegrations(espaceId),
    retry: false,
    networkMode: "always",
  });

  if (isPending) return <p role="status">Chargement des intégrations…</p>;
  if (isError) return <p role="alert">Le catalogue des intégrations est indisponible.</p>;

  const change = ({ codeIntegration, nomIntegration }: ModuleIntegration, active: boolean) =>
    runMutation(
      () => espacesApi.setModuleIntegrationActivation(espaceId, codeIntegration, { active }),
      `${nomIntegration} a été ${active ? "activée" : "désactivée"}.`,
      refetch,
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
      render: (integration) => {
        const { label, hint, isUsable } = describeIntegration(integration);
        return (
          <>
            <SliderSwitch
              label={label}
              title={hint}
              checked={integration.configuredActive}
              disabled={!isUsable || !mayManage || actionPending}
              onChange={(active) => change(integration, active)}
            />
            {hint && <p className="text-muted text-sm">{hint}</p>}
          </>
        );
      },
    },
  ];

  const ofModule = data.filter(({ sourceModule, targetModule }) => [sourceModule, targetModule].includes(codeModule));
  return ofModule.length === 0 ? (
    <EmptyState
      icon={Blocks}
      titre="Aucune intégration"
      text="Aucune intégration native n’est disponible pour ce module."
    />
  ) : (
    <FtTable rows={ofModule} columns={columns} getRowKey={({ codeIntegration }) => codeIntegration} />
  );
};
