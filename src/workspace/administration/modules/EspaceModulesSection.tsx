/*
 * Lists the modules of the catalogue with the workspace's access to each, and lets those with the
 * manage right switch them on and off. The rows join two sources by codeModule: the catalogue from
 * useModules and the accesses from useEntitlements. The section also receives people whose
 * requested page needs a module that is off: the redirect parameter carries that page, a notice
 * names the module, and switching it on leads on to the page. A change runs from the switch
 * through toggle to the API, and then refreshes the modules.
 */
import { Package } from "lucide-react";
import { espacesApi } from "@/core/api/espacesApi";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { espacePath, isPathUnder, isSafeInternalPath } from "@/core/navigation/appPaths";
import { moduleEspaceHref, modulePathOf } from "@/core/navigation/hosts/moduleEspaceHref";
import { Link } from "@/core/navigation/Link";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { isTasmioReturnPath, purposeOf, tasmioWorkspaceChoicePath } from "@/core/navigation/tasmioPublicAccess";
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import type { EspaceModuleAccess } from "@/core/records/espace";
import { askManager } from "@/core/values/askManager";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { type CatalogModule, useModules } from "@/core/workspace/contextModules";
import { sortModulesByName } from "@/core/workspace/sortModulesByName";
import { useMay } from "@/core/workspace/useMay";
import { keepPressesInside } from "@/ui/buttons/keepPressesInside";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { integrationsKey } from "../../modules/useModuleIntegrations";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { ModuleActions } from "./ModuleActions";

/** A module of the platform, and whether the workspace uses it. */
type EspaceModule = CatalogModule & { access: EspaceModuleAccess };

/** The page that a person wanted to open, if they were led here because its module is off. */
const useRefusedPage = () => {
  const redirect = useWorkspaceSearchParams().get("redirect");
  // The parameter can hold whatever the address bar says, so it counts only if isSafeInternalPath
  // accepts it. Otherwise the address is empty, as if no page had been asked for.
  const address = redirect && isSafeInternalPath(redirect) ? redirect : "";
  // The path is for comparing and the address for navigating: "/a/b?x=1" is compared as "/a/b",
  // but opened with its query. Splitting gives at least one part, so the default is there for the
  // type alone.
  const [path = ""] = address.split("?");
  return { address, path };
};

/** The modules that the workspace can use, and a switch for each. */
export const EspaceModulesSection = () => {
  const may = useMay();
  const { status, refreshModules } = useModules();
  const refused = useRefusedPage();
  // Finds the unselected module that the refused page lies under. It decides between the notices
  // below: if there is one, its name is given, and otherwise a person without the manage right
  // gets the general message.
  const missing = useEntitlements().modules.find(
    ({ codeModule, selectionActive }) => !selectionActive && isPathUnder(refused.path, espacePath(codeModule)),
  );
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
      {missing && (
        <p role="status" className="card">
          La page demandée a besoin du module {missing.nomModule}, que cet espace n’utilise pas encore.{" "}
          {!may("espace.modules.manage") && <OtherWay {...refused} />}
        </p>
      )}
      {!missing && !may("espace.modules.manage") && (
        <p className="card">
          Votre rôle ne permet pas {may("espace.modules.read") ? "d’activer" : "de consulter"} les modules. {askManager}
        </p>
      )}
      {may("espace.modules.read") && <ModulesTable />}
    </section>
  );
};

/** For whoever can't switch the missing module on. */
const OtherWay = ({ address, path }: ReturnType<typeof useRefusedPage>) =>
  isTasmioReturnPath(path) ? (
    <>
      Elle s’ouvre aussi dans un autre espace.{" "}
      <Link href={tasmioWorkspaceChoicePath(address)} className="font-semibold text-accent underline">
        Choisir ou créer un espace
      </Link>
    </>
  ) : (
    askManager
  );

/**
 * Rendered only for those who may read the modules. Its switches need the manage right on top of
 * that, so some people see the table with all its switches disabled.
 */
const ModulesTable = () => {
  const { espace, espaceId } = useEspaceWorkspace();
  const may = useMay();
  const { catalogModules, loading, refreshModules } = useModules();
  const { modules: accesses } = useEntitlements();
  const router = useWorkspaceRouter();
  const answerRouter = useAnswerRouter();
  const refused = useRefusedPage();
  // One action serves all the rows, so its isPending disables every switch while a change is under
  // way, not just the one that was pressed.
  const toggle = useAction(
    async ({ codeModule }: EspaceModule, active: boolean) => {
      // Only this request decides whether the change succeeded. If it throws, the refresh below is
      // skipped; if the refresh fails, the action still resolves. The refresh is awaited, so the
      // action isn't over before it settles.
      await espacesApi.setModuleActivation(espaceId, codeModule, { active });
      // The switch is saved, also when the rights can’t be read yet.
      await refreshModules().catch(() => {});
    },
    {
      // Switching on gives null, so there is nothing to confirm. Switching off asks first, and for
      // comptabilite the text adds that what other applications record in the meantime won't be
      // entered.
      confirm: ({ codeModule, nomModule }, active) =>
        active
          ? null
          : {
              title: `Désactiver ${nomModule} ?`,
              text:
                codeModule === "comptabilite"
                  ? "Ses données seront conservées. Ce que vos autres applications enregistrent d’ici sa réactivation n’y entrera pas."
                  : "Ses données seront conservées.",
              confirmButtonText: "Désactiver",
              danger: true,
            },
      // The integrations are invalidated along with this message, because the state of an
      // integration depends on whether its modules are on.
      success: (_, { nomModule }, active) => `${nomModule} a été ${active ? "activé" : "désactivé"}.`,
      invalidates: [integrationsKey],
      // Leaves the section only if a module was switched on and the refused page lies under it.
      // Switching on another module, or switching any module off, keeps the person here.
      onSuccess: (_, { codeModule }, active) => {
        if (!active || !isPathUnder(refused.path, espacePath(codeModule))) return;
        // A document on this device moves into the workspace when it is chosen there.
        const isOnDevice = purposeOf(refused.address) === "document";
        // Replacing the entry instead of adding one keeps the way back from returning to this page
        // with its redirect already dealt with.
        answerRouter.replace(isOnDevice ? tasmioWorkspaceChoicePath(refused.address) : refused.address);
      },
    },
  );

  // The catalogue leads the join: an access without a catalogue module is ignored, while a
  // catalogue module without an access stops the rendering with an error, so that it can't pass
  // for a module that is merely off.
  const rows = sortModulesByName(catalogModules).map((module): EspaceModule => {
    const access = accesses.find(({ codeModule }) => codeModule === module.codeModule);
    if (!access) throw new Error(`L’accès espace du module ${module.codeModule} est absent.`);
    return { ...module, access };
  });
  // An empty catalogue may just not have arrived yet, so loading decides between the bubble and
  // the empty state. Once there are rows, a reload leaves the table in place.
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
      isKeyFigure: true,
      label: "",
      // The row opens the application when it is clicked, so presses on the switch are kept from
      // reaching it. Otherwise changing a module could also navigate away.
      render: (module) => (
        <fieldset aria-label={`Activation du module ${module.nomModule}`} {...keepPressesInside}>
          <SliderSwitch
            isFirst
            label={
              // On a phone it leaves the name its room: the switch and the description say the same.
              <span className="max-sm:sr-only">
                {module.access.selectionActive ? "Activé" : "Désactivé"}
                {module.maintenance && " · En maintenance"}
              </span>
            }
            title={module.maintenance ? "Application en maintenance." : undefined}
            checked={module.access.selectionActive}
            disabled={toggle.isPending || !may("espace.modules.manage")}
            onChange={(active) => toggle.run(module, active)}
          />
        </fieldset>
      ),
    },
    {
      key: "description",
      header: "Description",
      label: "",
      fullWidth: true,
      // On a phone the text beside the switch is hidden from sight, so maintenance is shown here
      // instead. It is aria-hidden because screen readers still get it from the switch's label.
      render: ({ maintenance, descriptionModule }) => (
        <>
          {maintenance && (
            <span aria-hidden className="font-semibold text-warning sm:hidden">
              En maintenance ·{" "}
            </span>
          )}
          {descriptionModule}
        </>
      ),
    },
    { key: "actions", header: "Actions", render: (module) => <ModuleActions module={module} /> },
  ];
  // The switch shows access.selectionActive, but opening a row depends on access.active and on the
  // module having a path. A module can therefore be switched on and still have a row that doesn't
  // open.
  return (
    <FtTable
      rows={rows}
      columns={columns}
      getRowKey={({ codeModule }) => codeModule}
      onRowClick={(module) => pushApplicationRoute(router, moduleEspaceHref(module, espace.sousDomaine))}
      canOpenRow={(module) => module.access.active && modulePathOf(module) !== null}
    />
  );
};
