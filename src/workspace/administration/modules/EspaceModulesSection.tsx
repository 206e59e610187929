import { Package } from "lucide-react";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { moduleEspaceHref } from "@/core/navigation/moduleEspaceHref";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useModules } from "@/core/workspace/contextModules";
import { sortModulesByName } from "@/core/workspace/sortModulesByName";
import { keepPressesInside } from "@/ui/buttons/keepPressesInside";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { type EspaceModule, joinEspaceModules } from "./joinEspaceModules";
import { ModuleActions } from "./ModuleActions";
import { ModuleSwitch } from "./ModuleSwitch";

const columns: FtTableColumn<EspaceModule>[] = [
  {
    key: "module",
    header: "Module",
    render: ({ codeModule, nomModule }) => (
      <span className="flex items-center gap-3">
        <ModuleLogo moduleKey={codeModule} size={32} />
        {nomModule}
      </span>
    ),
  },
  {
    key: "etat",
    header: "État",
    label: "",
    render: (module) => (
      // biome-ignore lint/a11y/useSemanticElements: a fieldset would need a legend
      <div role="group" aria-label={`Activation du module ${module.nomModule}`} {...keepPressesInside}>
        <ModuleSwitch module={module} />
      </div>
    ),
  },
  {
    key: "description",
    header: "Description",
    label: "",
    fullWidth: true,
    render: ({ descriptionModule }) => descriptionModule,
  },
  { key: "actions", header: "Actions", render: (module) => <ModuleActions module={module} /> },
];

/** The modules that the workspace can use, and a switch for each. */
export const EspaceModulesSection = () => {
  const { permissions } = useEspaceWorkspace();
  const { status, refreshModules } = useModules();
  if (status === "networkError")
    return (
      <ErrorPage
        mode="banner"
        title="Gestion des applications indisponible"
        error={new Error("Le catalogue des applications est indisponible.")}
        onRetry={refreshModules}
      />
    );
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Modules"
        infos="Les intégrations sont activées par défaut lorsque les applications liées sont actives."
      />
      {isPermissionGranted(permissions, "espace.modules.read") ? (
        <ModulesTable />
      ) : (
        <p className="card">Votre rôle ne permet pas de consulter les modules.</p>
      )}
    </section>
  );
};

const ModulesTable = () => {
  const { espace } = useEspaceWorkspace();
  const { catalogModules, loading } = useModules();
  const { modules: accesses } = useEntitlements();
  const router = useWorkspaceRouter();

  const rows = joinEspaceModules(sortModulesByName(catalogModules), accesses);
  if (rows.length === 0)
    return loading ? (
      <LoadingBubble label="Chargement des modules" />
    ) : (
      <EmptyState
        icon={Package}
        titre="Aucun module dans le catalogue"
        text="Les applications espace apparaîtront ici."
      />
    );

  const open = (module: EspaceModule) => {
    if (module.access.active) pushApplicationRoute(router, moduleEspaceHref(module, espace.sousDomaine));
  };
  return <FtTable rows={rows} columns={columns} getRowKey={({ codeModule }) => codeModule} onRowClick={open} />;
};
